/*
 * Records finished orders in the saved data and works out from them which scripted groups are
 * done. Delivered and dropped orders both pass through MarkAsDone, but only delivered ones raise
 * the counters.
 */
#include "orders/completed_order_tracker.h"

#include <algorithm>

#include "base/log.h"
#include "orders/kinds/rigged_order_settings.h"

void CompletedOrderTracker::Initialize() {
  const auto script = script_.Value();
  // Groups that became complete through a changed script are marked here, without raising
  // OnOrderCompleted.
  for (const RiggedOrderGroupSettings& group : script->groups) MarkIfDone(group);
}

void CompletedOrderTracker::CompleteOrder(const OrderData& order) {
  ++data_.completedOrderCount;
  ++data_.sessionCompletedOrderCount;
  MarkAsDone(order);
}

void CompletedOrderTracker::DropOrder(const OrderData& order) {
  LogError("Order {} can never be delivered and is left out.", order.id);
  OrderData dropped = order;
  dropped.sourceId.reset();  // nothing was lent for it, so nothing is taken back
  MarkAsDone(dropped);
}

void CompletedOrderTracker::MarkAsDone(const OrderData& order) {
  if (order.orderType == OrderType::RiggedOrder || order.orderType == OrderType::SpecialOrder) {
    // Recorded before the group is checked, because MarkIfDone reads these records.
    data_.completedOrders[order.orderType].emplace_back(order);
  }
  if (order.orderType == OrderType::RiggedOrder) {
    const auto script = script_.Value();
    if (const auto* group = script->GroupOfKnownOrder(order.id)) MarkIfDone(*group);
  }
  // Raised last, so that listeners already find the order and its group marked as done.
  OnOrderCompleted.Raise(order);
}

bool CompletedOrderTracker::IsOrderCompleted(int orderId) const {
  return std::any_of(data_.completedOrders.begin(), data_.completedOrders.end(),
                     [&](const auto& kind) { return HasOrderWithId(kind.second, orderId); });
}

bool CompletedOrderTracker::IsRiggedGroupCompleted(int groupId) const {
  return data_.completedRiggedGroups.Contains(groupId);
}

int CompletedOrderTracker::GetCompletedOrderCountByRiggedGroup(int groupId) const {
  const auto script = script_.Value();
  const RiggedOrderGroupSettings* group = script->FindGroup(groupId);
  if (!group) {
    LogWarning("Trying to get rigged order count from group id {0} but group doesn't exist.",
               groupId);
    return 0;
  }
  int count = 0;
  // Counts records, not ids, and includes dropped orders.
  for (const OrderRecord& order : data_.completedOrders.At(OrderType::RiggedOrder)) {
    if (group->FindOrder(order->id)) ++count;
  }
  return count;
}

void CompletedOrderTracker::MarkIfDone(const RiggedOrderGroupSettings& group) {
  const OrderRecords& delivered = data_.completedOrders.At(OrderType::RiggedOrder);
  // One missing order leaves the group open. A group without orders counts as done at once.
  for (const OrderSettings& order : group.orders) {
    if (!HasOrderWithId(delivered, order.id)) return;
  }
  data_.completedRiggedGroups.Add(group.groupId);
}
