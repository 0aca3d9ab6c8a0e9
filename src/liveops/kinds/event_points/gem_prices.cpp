/*
 * Looks up gem prices in two sources, the economy chart for items and the flash sale for
 * purchases, and answers with an empty optional when the source has none.
 */
#include "liveops/kinds/event_points/gem_prices.h"

#include <algorithm>

#include "shop/economy_chart_settings.h"
#include "shop/sales/flash_sale_model.h"

std::optional<int> LiveOpsGemPrices::PriceOfItem(int itemId) const {
  const auto chart = chart_.Value();
  const auto item = std::ranges::find(chart->settings, itemId, &EconomyItemSettings::itemId);
  if (item == chart->settings.end()) return {};
  return item->baseItemGemPrice;
}

std::optional<int> LiveOpsGemPrices::PriceOfSale(const ItemPurchaseData& purchase) const {
  const CurrencyRewardSettings* price = flashSale_.GetCurrencyPrice(purchase.id);
  // A price in another currency counts as none, so its amount is not mistaken for gems.
  if (!price || price->currencyType != CurrencyType::Hard) return {};
  return price->currencyAmount;
}
