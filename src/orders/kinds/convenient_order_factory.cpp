/*
 * Drafts an order for a single item at its reduced price, or nothing when an active order of
 * whatever type already lists that item or no price is found.
 */
#include "orders/kinds/convenient_order_factory.h"

#include <algorithm>

#include "orders/kinds/order_prices.h"

std::optional<OrderDraft> ConvenientOrderFactory::CreateConvenientOrder(int itemId) const {
  if (IsAskedFor(itemId)) return {};
  const std::optional<int> price = prices_.GetReducedPrice({itemId});
  if (!price) return {};
  // The item id doubles as the order id; IsAskedFor has just ruled out a second active order for
  // the same item.
  const OrderData data = base_.NewOrderData(OrderType::ConvenientOrder, itemId, {itemId}, *price);
  return OrderDraft{data, base_.SettingsOfPricedOrder(data)};
}

bool ConvenientOrderFactory::IsAskedFor(int itemId) const {
  for (const auto& [type, orders] : data_.activeOrders) {
    for (const OrderRecord& order : orders) {
      const std::vector<int>& items = order->itemObjectives;
      if (std::count(items.begin(), items.end(), itemId) > 0) return true;
    }
  }
  return false;
}
