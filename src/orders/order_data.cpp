/*
 * Sets up the saved order data and completes it after loading, so that code reading it finds a
 * list for each kind and no absent records. New gives the lists of a fresh map, and OnDeserialized
 * adds lists that a loaded text lacks.
 */
#include "orders/order_data.h"

#include <algorithm>

#include "orders/timed/timed_order_data.h"

// The pointer only selects the overload and is not read. The names end up in saves, so changing
// one affects saves already written.
const JsonKinds& KindsOf(const OrderData*) {
  static constexpr JsonKind kinds[] = {JsonKind::Of<OrderData, OrderData>("OrderData"),
                                       JsonKind::Of<OrderData, TimedOrderData>("TimedOrderData")};
  static constexpr JsonKinds table = {kinds};
  return table;
}

static void DropAbsentOrders(OrderRecords& records) {
  std::erase_if(records, [](const OrderRecord& record) { return !record; });
}

OrderManagerData OrderManagerData::New() {
  using enum OrderType;
  OrderManagerData data;
  for (const OrderType type : {OrderPool, RiggedOrder, SpecialOrder, TimedOrder, ConvenientOrder}) {
    data.activeOrders.Add(type, {});
    data.completedOrders.Add(type, {});
  }
  return data;
}

void OrderManagerData::OnDeserialized() {
  for (const EnumName& name : EnumNames<OrderType>::all) {
    const auto type = static_cast<OrderType>(name.value);
    // The index operator adds a missing list, also for None, which New leaves out: six lists after
    // loading, five in a new map.
    DropAbsentOrders(activeOrders[type]);
    DropAbsentOrders(completedOrders[type]);
  }
}

void OrderDifficultySectionData::OnDeserialized() { DropAbsentOrders(orderBuffer); }

OrderDifficultySectionManagerData OrderDifficultySectionManagerData::New() {
  using enum SectionDifficulty;
  return {.difficultySections = {{Easy, {}}, {Medium, {}}, {Hard, {}}, {Expert, {}}}};
}

void OrderDifficultySectionManagerData::OnDeserialized() {
  // Only an empty dictionary gets the four sections; a partly filled one stays as it is.
  if (difficultySections.empty()) difficultySections = New().difficultySections;
  DropAbsentOrders(stagedDelayedOrders);
}

bool HasOrderWithId(const OrderRecords& records, int orderId) {
  // Dereferences each record unchecked, so absent ones must be gone by now.
  return std::any_of(records.begin(), records.end(),
                     [&](const OrderRecord& record) { return record->id == orderId; });
}

OrderRecord TakeOrderRecord(OrderRecords& records, const OrderData& record) {
  // Compares addresses, so an equal copy does not match.
  const auto place = std::find_if(records.begin(), records.end(),
                                  [&](const OrderRecord& each) { return each.Get() == &record; });
  if (place == records.end()) return {};
  OrderRecord taken = std::move(*place);
  records.erase(place);
  return taken;
}
