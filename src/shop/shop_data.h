#pragma once

#include "base/ordered_set.h"
#include "shop/sales/item_purchase_data.h"

// A sale whose stock is renewed. What it lacks in a save is new, and due at once.
struct RefreshShopData {
  std::vector<ItemPurchaseData> saleItemStock = {};
  ResetTypeData refreshCurrencyResetData = {};  // when new stock costs as little as at first
  ResetTypeData refreshAdResetData = {};        // when ads bring new stock again
  ResetTypeData saleRefreshData = {};           // when the stock is renewed by itself

  bool operator==(const RefreshShopData&) const = default;
  static constexpr auto fields =
      Fields(Field{"saleItemStock", &RefreshShopData::saleItemStock},
             Field{"refreshCurrencyResetData", &RefreshShopData::refreshCurrencyResetData},
             Field{"refreshAdResetData", &RefreshShopData::refreshAdResetData},
             Field{"saleRefreshData", &RefreshShopData::saleRefreshData});
};

using DailyShopData = RefreshShopData;  // it is only ever renewed by itself

struct FlashShopData : RefreshShopData {
  int currencyRefreshCount = {};  // how often new stock was paid for, and the next one with ads
  int adPurchaseCount = {};
  OrderedSet<int> markedItemFamilies = {};
  ResetTypeData markedItemFamilyResetData = {};

  bool operator==(const FlashShopData&) const = default;
  static constexpr auto fields = Fields(
      RefreshShopData::fields, Field{"currencyRefreshCount", &FlashShopData::currencyRefreshCount},
      Field{"adPurchaseCount", &FlashShopData::adPurchaseCount},
      Field{"markedItemFamilies", &FlashShopData::markedItemFamilies},
      Field{"markedItemFamilyResetData", &FlashShopData::markedItemFamilyResetData});
};

// What one map's shop keeps.
struct ShopData {
  FlashShopData flashShopData = {};
  DailyShopData dailyShopData = {};
  bool viewedItems = {};  // the player has seen what is new

  static ShopData New() {
    ShopData data;
    data.viewedItems = true;
    return data;
  }

  bool operator==(const ShopData&) const = default;
  static constexpr auto fields = Fields(Field{"flashShopData", &ShopData::flashShopData},
                                        Field{"dailyShopData", &ShopData::dailyShopData},
                                        Field{"viewedItems", &ShopData::viewedItems});
};
