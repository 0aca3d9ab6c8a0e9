/*
 * Joins the item catalog with the flash sale's price list, refuses a list that names an item
 * twice, and looks up an item's price by currency.
 */
#include "shop/sales/flash_sale_settings.h"

#include <algorithm>

#include "base/error.h"
#include "toolkit/sequences.h"

void FlashSalePricesCatalogSettings::OnDeserialized() const {
  if (DistinctBy(flashSalePrices, &FlashSalePricesSettings::id).size() < flashSalePrices.size()) {
    throw FormatError("an item has two prices");
  }
}

const CurrencyRewardSettings* PurchasableBoardItemSettings::PriceIn(CurrencyType currency) const {
  if (!purchasable) return nullptr;
  const auto& prices = purchasable->price;
  const auto found = std::ranges::find(prices, currency, &CurrencyRewardSettings::currencyType);
  // Points into the item's own price list, so it lasts only as long as that list is unchanged.
  return found == prices.end() ? nullptr : &*found;
}

PurchasableBoardItems CreatePurchasableItemsCatalog(const ItemCatalog& items,
                                                    const FlashSalePricesCatalogSettings& prices) {
  OrderedMap<int, const FlashSalePricesSettings*> byId;
  for (const FlashSalePricesSettings& price : prices.flashSalePrices) byId.Add(price.id, &price);

  PurchasableBoardItems catalog;
  for (const auto& [id, item] : items) {
    // A price for an unknown item is dropped; an entry without `purchasable` still gets in.
    if (const auto* price = byId.Find(id)) catalog.Add(id, {item, (*price)->purchasable});
  }
  return catalog;
}
