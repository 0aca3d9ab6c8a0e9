#pragma once

#include <string>
#include <vector>

#include "base/fields.h"
#include "config/remote_facade.h"
#include "toolkit/nearly_equal.h"
#include "values/generic_reward_settings.h"

// One product of the store, and what it pays.
template <class Reward>
struct IAPSettings {
  std::string id = {};
  float baseUsdPrice = {};  // for the reports
  bool consumable = {};
  bool visible = {};
  std::vector<Reward> payouts = {};
  float discount = {};

  bool operator==(const IAPSettings& other) const {
    return id == other.id && NearlyEqual(baseUsdPrice, other.baseUsdPrice) &&
           consumable == other.consumable && visible == other.visible && payouts == other.payouts &&
           NearlyEqual(discount, other.discount);
  }
  static constexpr auto fields =
      Fields(Field{"id", &IAPSettings::id},
             Field{"baseUsdPrice", &IAPSettings::baseUsdPrice, AtLeast(0.01)},
             Field{"consumable", &IAPSettings::consumable}, Field{"visible", &IAPSettings::visible},
             Field{"rewards", &IAPSettings::payouts, AtLeast(1)},
             Field{"discount", &IAPSettings::discount});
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
