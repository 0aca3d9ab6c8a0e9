#pragma once

#include <optional>
#include <vector>

#include "ads/ad_quantity_settings.h"
#include "economy/resets/reset_type_data.h"
#include "values/generic_reward_settings.h"
#include "values/most.h"

struct HardCurrencySourceRefreshSettings {
  int sourceId = {};
  int minThresholdForAd = {};                     // the highest price that an ad may replace
  CurrencyRewardSettings refreshCostAmount = {};  // of a whole refill

  bool operator==(const HardCurrencySourceRefreshSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"sourceId", &HardCurrencySourceRefreshSettings::sourceId},
             Field{"minThresholdForAd", &HardCurrencySourceRefreshSettings::minThresholdForAd},
             Field{"refreshCostAmount", &HardCurrencySourceRefreshSettings::refreshCostAmount});
};

struct SourceRefreshSettings {
  std::vector<HardCurrencySourceRefreshSettings> sourceRechargeSettings = {};
  float recoveryAdAmount = {};                         // in stacks; -1: all
  float recoveryCurrencyAmount = {};                   // in stacks; -1: all
  std::optional<int> showRefreshPopupClickCount = {};  // absent: no refill is ever offered
  SourceAdQuantitySettings adQuantitySettings = {};

  // None: that generator cannot be refilled.
  std::optional<HardCurrencySourceRefreshSettings> Find(int sourceId) const;
  void OnDeserialized() const;  // refuses a generator that is listed twice

  bool operator==(const SourceRefreshSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"sourceRechargeSettings", &SourceRefreshSettings::sourceRechargeSettings},
      Field{"recoveryAdAmount", &SourceRefreshSettings::recoveryAdAmount, kMostPieces},
      Field{"recoveryCurrencyAmount", &SourceRefreshSettings::recoveryCurrencyAmount, kMostPieces},
      Field{"showRefreshPopupClickCount", &SourceRefreshSettings::showRefreshPopupClickCount},
      Field{"adQuantitySettings", &SourceRefreshSettings::adQuantitySettings});
};

struct SourceRefreshData {
  static constexpr bool mayBeLost = true;

  int adPurchaseCount = {};  // refills by ad since the last reset
  ResetTypeData adResetData = {};

  bool operator==(const SourceRefreshData&) const = default;
  static constexpr auto fields =
      Fields(Field{"adPurchaseCount", &SourceRefreshData::adPurchaseCount},
             Field{"adResetData", &SourceRefreshData::adResetData});
};
