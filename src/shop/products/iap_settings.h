#pragma once

#include <string>
#include <vector>

#include "base/fields.h"
#include "config/remote_facade.h"
#include "toolkit/nearly_equal.h"
#include "values/generic_reward_settings.h"

// Who has paid gets something: refuses an amount of 0. Points of events, cards and boards are free
// to say what they like.
void RefuseEmptyPayout(const std::string& product, const GenericRewardSettings& payout);

// One product of the store, and what it pays.
template <class Reward>
struct IAPSettings {
  std::string id = {};
  double baseUsdPrice = {};  // for the reports
  bool consumable = {};
  bool visible = {};
  std::vector<Reward> payouts = {};
  float discount = {};

  void OnDeserialized() const {
    for (const Reward& payout : payouts) RefuseEmptyPayout(id, payout);
  }

  bool operator==(const IAPSettings& other) const {
    return id == other.id && NearlyEqual(baseUsdPrice, other.baseUsdPrice) &&
           consumable == other.consumable && visible == other.visible && payouts == other.payouts &&
           NearlyEqual(discount, other.discount);
  }
  static constexpr auto fields =
      Fields(Field{"id", &IAPSettings::id},
             Field{"baseUsdPrice", &IAPSettings::baseUsdPrice, AtLeast(0.01)},
             Field{"consumable", &IAPSettings::consumable}, Field{"visible", &IAPSettings::visible},
             Field{"rewards", &IAPSettings::payouts}, Field{"discount", &IAPSettings::discount});
};

template <class Reward>
struct IAPManagerSettings {
  std::vector<IAPSettings<Reward>> iaps = {};

  bool operator==(const IAPManagerSettings&) const = default;
  static constexpr auto fields = Fields(Field{"values", &IAPManagerSettings::iaps});
};

using ProductSettings = IAPSettings<GenericRewardSettings>;
using ProductCatalogSettings = IAPManagerSettings<GenericRewardSettings>;
using RemoteIAPManagerSettings = RemoteFacade<ProductCatalogSettings, "iapSettings">;
