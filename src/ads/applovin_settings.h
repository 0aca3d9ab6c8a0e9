#pragma once

#include <string>
#include <vector>

#include "base/event.h"
#include "base/fields.h"

// One place in the network, as each platform calls it.
struct AdUnitId {
  std::string ios = {};
  std::string android = {};

  const std::string& CurrentPlatformId() const { return android; }
  void Trim();

  bool operator==(const AdUnitId&) const = default;
  static constexpr auto fields =
      Fields(Field{"ios", &AdUnitId::ios}, Field{"android", &AdUnitId::android});
};

struct BiddingAdUnitId {
  int priority = {};  // the lower loads first, and wins between equals
  AdUnitId adUnitId = {};
  std::string nominalIdentifier = {};  // for the log

  bool operator==(const BiddingAdUnitId&) const = default;
  static constexpr auto fields = Fields(
      Field{"priority", &BiddingAdUnitId::priority}, Field{"adUnitId", &BiddingAdUnitId::adUnitId},
      Field{"nominalIdentifier", &BiddingAdUnitId::nominalIdentifier});
};

// Can replace the waiting time without a new version of the game.
struct DuskAppLovinOverrideSettings {
  bool useOverrideSettings = {};
  int timeoutMS = -1;

  bool operator==(const DuskAppLovinOverrideSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"useOverrideSettings", &DuskAppLovinOverrideSettings::useOverrideSettings},
             Field{"timeoutMS", &DuskAppLovinOverrideSettings::timeoutMS});
};

struct VantorelAppLovinSettings {
  std::string sdkKey = {};
  int timeoutMS = {};  // how long a first ad waits for a better one
  BiddingAdUnitId parallelFallbackUnit = {};
  std::vector<BiddingAdUnitId> rewardUnitTiers = {};

  void Trim();
  void ApplyOverride(const DuskAppLovinOverrideSettings& settings);

  bool operator==(const VantorelAppLovinSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"sdkKey", &VantorelAppLovinSettings::sdkKey},
             Field{"timeoutMS", &VantorelAppLovinSettings::timeoutMS},
             Field{"parallelFallbackUnit", &VantorelAppLovinSettings::parallelFallbackUnit},
             Field{"rewardUnitTiers", &VantorelAppLovinSettings::rewardUnitTiers});
};
