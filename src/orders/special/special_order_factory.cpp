/*
 * Decides which special order comes next and builds it from the settings, or finds the settings
 * again for a saved one. NextOrder makes the choice from the ids already delivered and the
 * requirements, and both the query for the pending id and the creation go through it, so they
 * agree while that state stays the same.
 */
#include "orders/special/special_order_factory.h"

#include <algorithm>

#include "orders/requirements/requirement_tracker.h"
#include "orders/special/special_order_settings.h"

std::optional<int> SpecialOrderFactory::GetPendingSpecialOrderId() const {
  const auto all = settings_.Value();
  if (const SpecialOrderSettings* order = NextOrder(*all)) return order->id;
  return {};
}

std::optional<OrderDraft> SpecialOrderFactory::CreateSpecialOrder() const {
  // Kept for the whole call, because the order found below is a pointer into these settings.
  const auto all = settings_.Value();
  const SpecialOrderSettings* order = NextOrder(*all);
  if (!order) return {};
  OrderData data =
      base_.NewOrderData(OrderType::SpecialOrder, order->id, order->itemObjectives, order->Price());
  data.sourceId = order->sourceId;
  data.productsFamily = order->productsFamily;
  return OrderDraft{data, *order};
}

std::optional<OrderSettings> SpecialOrderFactory::Restore(OrderData& saved) const {
  const auto all = settings_.Value();
  const SpecialOrderSettings* order = all->FindOrder(saved.id);
  // The id is no longer in the settings, so there is nothing to restore from.
  if (!order) return {};
  return BaseOrderFactory::ApplyWrittenSettings(*order, saved);
}

bool SpecialOrderFactory::CanRestore(int orderId) const {
  const auto all = settings_.Value();
  const SpecialOrderSettings* order = all->FindOrder(orderId);
  return order && base_.CanBeDelivered(orderId, order->itemObjectives);
}

// Nothing comes before the first one. Later, one that is not due yet may be passed over.
const SpecialOrderSettings* SpecialOrderFactory::NextOrder(
    const SpecialOrderCollectionSettings& all) const {
  if (all.orders.empty()) return nullptr;
  const OrderRecords& delivered = data_.completedOrders.At(OrderType::SpecialOrder);
  if (delivered.empty()) {
    // The list need not be sorted, so the first order is the one with the lowest id. While its
    // requirements are unmet, no other takes its place.
    const auto first = std::min_element(all.orders.begin(), all.orders.end(),
                                        [](const auto& a, const auto& b) { return a.id < b.id; });
    return requirements_.AreComplete(first->requirements) ? &*first : nullptr;
  }
  // The highest delivered id is the mark to pass. After 201 and 203 it is 203, so a 202 that was
  // passed over does not come any more.
  int lastId = delivered.front()->id;
  for (const OrderRecord& order : delivered) lastId = std::max(lastId, order->id);
  // Goes in the order of the list and not of the ids: the first entry above the mark that is due
  // wins.
  for (const SpecialOrderSettings& order : all.orders) {
    if (order.id > lastId && requirements_.AreComplete(order.requirements)) return &order;
  }
  return nullptr;
}
