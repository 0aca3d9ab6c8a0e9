/*
 * Finds groups and orders of the script by id, and passes the ids on to be checked for repeats
 * after loading. The lookups go from front to back and return pointers into the settings' own
 * lists, so a result must not outlive the settings it came from.
 */
#include "orders/kinds/rigged_order_settings.h"

#include "orders/order_errors.h"

static const OrderSettings* FindScriptedOrder(const std::vector<OrderSettings>& orders, int id) {
  for (const OrderSettings& order : orders) {
    if (order.id == id) return &order;
  }
  return nullptr;
}

static void RefuseRepeatedOrders(const std::vector<OrderSettings>& orders) {
  std::vector<int> ids;
  for (const OrderSettings& order : orders) ids.push_back(order.id);
  RefuseRepeatedIds(ids, "order");
}

const OrderSettings* RiggedOrderGroupSettings::FindOrder(int orderId) const {
  return FindScriptedOrder(orders, orderId);
}

void RiggedOrderGroupSettings::OnDeserialized() const { RefuseRepeatedOrders(orders); }

const RiggedOrderGroupSettings* RiggedOrderCollectionSettings::FindGroup(int groupId) const {
  for (const RiggedOrderGroupSettings& group : groups) {
    if (group.groupId == groupId) return &group;
  }
  return nullptr;
}

const RiggedOrderGroupSettings* RiggedOrderCollectionSettings::FindGroupOfOrder(int orderId) const {
  // Order ids are checked for repeats within one group only; if two groups share an id, the one
  // listed first is returned.
  for (const RiggedOrderGroupSettings& group : groups) {
    if (group.FindOrder(orderId)) return &group;
  }
  return nullptr;
}

const RiggedOrderGroupSettings* RiggedOrderCollectionSettings::GroupOfKnownOrder(
    int orderId) const {
  const RiggedOrderGroupSettings* group = FindGroupOfOrder(orderId);
  // A filler gives null without a log entry. An id in neither the groups nor poolOrders is logged,
  // and gives null too.
  if (!group && !FindScriptedOrder(poolOrders, orderId)) {
    LogOrderFault("Group not found for order id {0}", orderId);
  }
  return group;
}

void RiggedOrderCollectionSettings::OnDeserialized() const {
  std::vector<int> ids;
  for (const RiggedOrderGroupSettings& group : groups) ids.push_back(group.groupId);
  RefuseRepeatedIds(ids, "group");
  RefuseRepeatedOrders(poolOrders);
}
