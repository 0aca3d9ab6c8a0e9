/*
 * Describes the settings behind item sales: what each level pays, and which items count as rare.
 * Each struct ties its members to the names they have in the data and compares by value. The two
 * outer ones are the remote settings that SaleRules searches, where the first matching entry
 * counts.
 */
#pragma once

#include <vector>

#include "base/fields.h"
#include "config/remote_facade.h"
#include "values/generic_reward_settings.h"
#include "values/most.h"

struct SalePricesSettings {
  int level = {};
  int basePrice = {};

  bool operator==(const SalePricesSettings&) const = default;
  // The price is bounded from 0 to kMostOfACurrency, so that a sale cannot cost coins.
  static constexpr auto fields =
      Fields(Field{"level", &SalePricesSettings::level},
             Field{"basePrice", &SalePricesSettings::basePrice, AtLeast(0), kMostOfACurrency});
};

struct ItemSalePriceSettings {
  // A level without an entry pays 0.
  std::vector<SalePricesSettings> salePrices = {};

  bool operator==(const ItemSalePriceSettings&) const = default;
  static constexpr auto fields = Fields(Field{"salePrices", &ItemSalePriceSettings::salePrices});
};

struct ItemSaleSettings {
  int level = {};
  CurrencyRewardSettings currencyReward = {};

  bool operator==(const ItemSaleSettings&) const = default;
  static constexpr auto fields = Fields(Field{"level", &ItemSaleSettings::level},
                                        Field{"currencyReward", &ItemSaleSettings::currencyReward});
};

// Selling an item of this family, from this level on, asks first.
struct RareItemTagSettings {
  int itemCategory = {};
  // Inclusive: with 5 here, level 5 is rare and level 4 is not. A family without an entry has no
  // rare items.
  int minimumLevel = {};

  bool operator==(const RareItemTagSettings&) const = default;
  static constexpr auto fields = Fields(Field{"itemCategory", &RareItemTagSettings::itemCategory},
                                        Field{"minimumLevel", &RareItemTagSettings::minimumLevel});
};

struct ItemSaleCatalogSettings {
  std::vector<ItemSaleSettings> sales = {};  // not what a sale pays: that is the price of its level
  std::vector<RareItemTagSettings> rareItems = {};

  bool operator==(const ItemSaleCatalogSettings&) const = default;
  // Two names in the data differ from the members: renaming a member is free, changing a string
  // loses the stored values.
  static constexpr auto fields =
      Fields(Field{"settings", &ItemSaleCatalogSettings::sales},
             Field{"rareTagSettings", &ItemSaleCatalogSettings::rareItems});
};

using RemoteItemSalePriceSettings = RemoteFacade<ItemSalePriceSettings, "itemSalePriceSettings">;
using RemoteSalePriceCatalogSettings =
    RemoteFacade<ItemSaleCatalogSettings, "itemSaleCatalogSettings">;
