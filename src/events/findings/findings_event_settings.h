#pragma once

#include <string>
#include <vector>

#include "config/remote_facade.h"
#include "events/event_settings.h"
#include "events/event_track.h"
#include "values/most.h"

struct FindingsEventScheduleCatalogSettings : EventScheduleCatalogSettings {};

struct FindingsEventGeneralSettings : EventGeneralSettings {
  bool interceptEnergyRecoveryScreen = {};  // opens instead of the popup that sells energy

  bool operator==(const FindingsEventGeneralSettings&) const = default;
  using Self = FindingsEventGeneralSettings;
  static constexpr auto fields =
      Fields(EventGeneralSettings::fields,
             Field{"interceptEnergyRecoveryScreen", &Self::interceptEnergyRecoveryScreen});
};

// What a box costs: gems, or else a product of the store, or else nothing.
struct FindingsEventPackSettings {
  int id = {};
  bool isPremium = {};  // only for those who read the list
  std::string premiumRewardProductId = {};
  int priceInGems = {};

  bool operator==(const FindingsEventPackSettings& other) const {
    return isPremium == other.isPremium && priceInGems == other.priceInGems &&
           premiumRewardProductId == other.premiumRewardProductId;
  }
  using Self = FindingsEventPackSettings;
  static constexpr auto fields =
      Fields(Field{"uid", &Self::id}, Field{"isPremium", &Self::isPremium},
             Field{"premiumRewardProductId", &Self::premiumRewardProductId},
             Field{"priceInGems", &Self::priceInGems, AtLeast(0), kMostOfACurrency});
};

// The contents and the price of a box stand at the same place of two lists.
struct FindingsEventBalanceSettings {
  FindingsEventGeneralSettings generalSettings = {};
  std::vector<EventRewardSettings> rewards = {};
  std::vector<FindingsEventPackSettings> packs = {};

  void OnDeserialized() const;  // refuses a box without contents

  bool operator==(const FindingsEventBalanceSettings&) const = default;
  using Self = FindingsEventBalanceSettings;
  static constexpr auto fields =
      Fields(Field{"generalSettings", &Self::generalSettings},
             Field{"rewardSettings", &Self::rewards}, Field{"packSettings", &Self::packs});
};

struct FindingsEventBalanceCatalogSettings {
  std::vector<FindingsEventBalanceSettings> entries = {};

  bool operator==(const FindingsEventBalanceCatalogSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"entries", &FindingsEventBalanceCatalogSettings::entries});
};

struct FindingsEventBalanceCycleSettings {
  bool useBalanceCycling = {};  // after the last box comes the first one again

  bool operator==(const FindingsEventBalanceCycleSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"useBalanceCycling", &FindingsEventBalanceCycleSettings::useBalanceCycling});
};

using RemoteFindingsEventScheduleCatalogSettings =
    RemoteFacade<FindingsEventScheduleCatalogSettings, "findingsEventScheduleCatalogSettings">;
using RemoteFindingsEventScheduleCatalogMockSettings =
    RemoteFacade<FindingsEventScheduleCatalogSettings, "findingsEventScheduleCatalogMockSettings">;
using RemoteFindingsEventBalanceCatalogSettings =
    RemoteFacade<FindingsEventBalanceCatalogSettings, "findingsEventBalanceCatalogSettings">;
using RemoteFindingsEventBalanceCycleSettings =
    RemoteFacade<FindingsEventBalanceCycleSettings, "findingsEventBalanceCycleSettings">;
