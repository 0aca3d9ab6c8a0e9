#pragma once

#include <vector>

#include "economy/resets/reset_type_data.h"
#include "values/currency_type.h"

// One thing for sale, and how it is paid.
struct ItemPurchaseData {
  int id = {};      // of the item
  int amount = {};  // how many are left
  DynamicCostType costType = {};
  CurrencyType currencyType = {};  // of its price

  // There is room for one way to pay. Where an ad will do, it is that.
  bool TakesAd() const {
    return costType == DynamicCostType::Ad || costType == DynamicCostType::CurrencyOrAd;
  }

  bool operator==(const ItemPurchaseData&) const = default;
  static constexpr auto fields =
      Fields(Field{"id", &ItemPurchaseData::id}, Field{"amount", &ItemPurchaseData::amount},
             Field{"costType", &ItemPurchaseData::costType},
             Field{"currencyType", &ItemPurchaseData::currencyType});
};
