/*
 * Scales a price by the rate of the highest threshold the balance reaches; without one the rate is
 * 1.
 */
#include "orders/kinds/order_price_settings.h"

#include <cmath>
#include <limits>

int OrderItemPriceReduceSettings::ReducedPrice(int fullPrice, int balance) const {
  const OrderItemPriceReduceEntrySettings* reached = nullptr;
  for (const OrderItemPriceReduceEntrySettings& entry : softCurrencyThresholds) {
    if (entry.value <= balance && (!reached || entry.value >= reached->value)) reached = &entry;
  }
  const float rate = reached ? reached->rate : 1;
  const double price = std::nearbyint(rate * static_cast<float>(fullPrice));  // halves to even
  // One coin at rate 0.3 rounds to 0 and pays 1.
  return price >= 1 && price <= std::numeric_limits<int>::max() ? static_cast<int>(price) : 1;
}
