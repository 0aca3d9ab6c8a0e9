/*
 * Adds up the prices of an order's items and, once the feature is unlocked, lowers the sum by the
 * coins in the active wallet.
 */
#include "orders/kinds/order_prices.h"

#include "economy/unlocks/feature_unlocks.h"
#include "economy/wallets/wallets.h"
#include "orders/kinds/order_price_settings.h"
#include "orders/order_errors.h"

std::optional<int> OrderPrices::GetFullPrice(const std::vector<int>& itemIds) const {
  const auto table = prices_.Value();
  int sum = 0;
  for (const int itemId : itemIds) {
    const int* price = table->prices.Find(itemId);
    if (!price) {
      LogOrderFault("Orders have no price for item {0}.", itemId);
      return {};
    }
    sum += *price;
  }
  return sum;
}

std::optional<int> OrderPrices::GetReducedPrice(const std::vector<int>& itemIds) const {
  const std::optional<int> price = GetFullPrice(itemIds);
  // Without the unlock the sum passes unchanged, even the 0 of an empty list, which ReducedPrice
  // would raise to 1.
  if (!price || !unlocks_.IsPriceReduceEnabled()) return price;
  return reductions_->ReducedPrice(*price, wallets_.GetActiveSoftCurrencyWallet().Current());
}
