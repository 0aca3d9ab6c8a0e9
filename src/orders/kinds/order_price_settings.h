#pragma once

#include <vector>

#include "base/fields.h"
#include "base/ordered_map.h"
#include "values/most.h"

struct OrderItemPriceSettings {
  OrderedMap<int, int> prices = {};  // coins by item

  bool operator==(const OrderItemPriceSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"prices", &OrderItemPriceSettings::prices, AtLeast(0), kMostOfACurrency});
};

// From so many coins in the purse on, orders pay this share of their price.
struct OrderItemPriceReduceEntrySettings {
  int value = {};
  float rate = {};

  bool operator==(const OrderItemPriceReduceEntrySettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"value", &OrderItemPriceReduceEntrySettings::value},
             Field{"rate", &OrderItemPriceReduceEntrySettings::rate, AtLeast(0), AtMost(100)});
};

struct OrderItemPriceReduceSettings {
  std::vector<OrderItemPriceReduceEntrySettings> softCurrencyThresholds = {};  // in any order

  int ReducedPrice(int fullPrice, int balance) const;  // 1 at least

  bool operator==(const OrderItemPriceReduceSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"softCurrencyThresholds", &OrderItemPriceReduceSettings::softCurrencyThresholds});
};
