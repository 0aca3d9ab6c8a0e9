#pragma once

#include <optional>
#include <vector>

#include "ads/ad_quantity_settings.h"
#include "base/enum_names.h"
#include "catalog/item_catalog.h"
#include "config/remote_facade.h"
#include "shop/sales/item_level_downgrade.h"
#include "toolkit/nearly_equal.h"
#include "values/most.h"

enum class FlashSaleItemCategory {
  QuestItem,  // an order asks for it
  SourceItem  // of a generator that the player knows
};
template <>
struct EnumNames<FlashSaleItemCategory> {
  static constexpr EnumName all[] = {{"QuestItem", FlashSaleItemCategory::QuestItem},
                                     {"SourceItem", FlashSaleItemCategory::SourceItem}};
};

struct FlashSaleEntrySettings {
  int slot = {};  // counted from 1
  DynamicCostType costType = {};
  std::optional<CurrencyType> currencyType = {};  // absent: any
  FlashSaleItemCategory itemCategory = {};
  std::optional<int> tier = {};  // of its generator; absent or 0: any
  int amount = {};

  bool operator==(const FlashSaleEntrySettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"slot", &FlashSaleEntrySettings::slot},
             Field{"costType", &FlashSaleEntrySettings::costType},
             Field{"currencyType", &FlashSaleEntrySettings::currencyType},
             Field{"itemCategory", &FlashSaleEntrySettings::itemCategory},
             Field{"tier", &FlashSaleEntrySettings::tier},
             Field{"amount", &FlashSaleEntrySettings::amount, AtLeast(1), kMostPieces});
};

// What kinds of things the flash sale has.
struct FlashSaleSettings {
  std::vector<FlashSaleEntrySettings> flashSale = {};
  std::vector<OfferLevelSettings> flashSaleOfferLevelSettings = {};

  bool operator==(const FlashSaleSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"flashSale", &FlashSaleSettings::flashSale},
             Field{"flashSaleOfferLevelSettings", &FlashSaleSettings::flashSaleOfferLevelSettings});
};

struct PurchasableItemSettings {
  std::vector<CurrencyRewardSettings> price = {};  // any of these may be asked
  DynamicCostType costType = {};

  // Whether a thing with this price may be sold for currency, or for an ad.
  bool Admits(DynamicCostType paidWith) const {
    return costType == paidWith || costType == DynamicCostType::CurrencyOrAd;
  }

  bool operator==(const PurchasableItemSettings&) const = default;
  static constexpr auto fields = Fields(Field{"price", &PurchasableItemSettings::price},
                                        Field{"costType", &PurchasableItemSettings::costType});
};

struct FlashSalePricesSettings {
  int id = {};  // of the item
  std::optional<PurchasableItemSettings> purchasable = {};

  bool operator==(const FlashSalePricesSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"itemId", &FlashSalePricesSettings::id},
             Field{"purchasable", &FlashSalePricesSettings::purchasable});
};

struct FlashSalePricesCatalogSettings {
  std::vector<FlashSalePricesSettings> flashSalePrices = {};

  void OnDeserialized() const;  // refuses an item that stands there twice

  bool operator==(const FlashSalePricesCatalogSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"flashSalePrices", &FlashSalePricesCatalogSettings::flashSalePrices});
};

// When there is new stock, and what it costs to have it sooner.
struct FlashSaleRefreshSettings {
  int currencyCost = {};      // gems
  float costMultiplier = {};  // for each time that it was paid
  ResetTypeSettings naturalResetSettings = {};
  ResetTypeSettings currencyResetSettings = {};  // of the price
  SaleRefreshAdQuantitySettings adQuantitySettings = {};

  bool operator==(const FlashSaleRefreshSettings& other) const {
    return currencyCost == other.currencyCost &&
           NearlyEqual(costMultiplier, other.costMultiplier) &&
           naturalResetSettings == other.naturalResetSettings &&
           currencyResetSettings == other.currencyResetSettings &&
           adQuantitySettings == other.adQuantitySettings;
  }
  static constexpr auto fields = Fields(
      Field{"currencyCost", &FlashSaleRefreshSettings::currencyCost, AtLeast(0), kMostOfACurrency},
      Field{"costMultiplier", &FlashSaleRefreshSettings::costMultiplier, AtLeast(0)},
      Field{"naturalResetSettings", &FlashSaleRefreshSettings::naturalResetSettings},
      Field{"currencyResetSettings", &FlashSaleRefreshSettings::currencyResetSettings},
      Field{"adQuantitySettings", &FlashSaleRefreshSettings::adQuantitySettings});
};

using RemoteFlashSaleSettings = RemoteFacade<FlashSaleSettings, "flashSaleSettings">;
using RemoteFlashSalePricesCatalogSettings =
    RemoteFacade<FlashSalePricesCatalogSettings, "flashSalePricesSettings">;
using RemoteFlashSaleRefreshSettings =
    RemoteFacade<FlashSaleRefreshSettings, "flashSaleRefreshSettings">;

// An item of the main board that has a price in the flash sale.
struct PurchasableBoardItemSettings {
  ItemRecord item;
  std::optional<PurchasableItemSettings> purchasable;

  int Id() const { return item->id; }
  // The first in that currency; null: it cannot be bought with it.
  const CurrencyRewardSettings* PriceIn(CurrencyType currency) const;
};

// By id, in the order of the board's catalog.
using PurchasableBoardItems = OrderedMap<int, PurchasableBoardItemSettings>;

PurchasableBoardItems CreatePurchasableItemsCatalog(const ItemCatalog& items,
                                                    const FlashSalePricesCatalogSettings& prices);
