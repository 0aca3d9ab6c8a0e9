#pragma once

#include <vector>

#include "orders/order_settings.h"
#include "values/most.h"

struct RiggedOrderGroupSettings {
  int groupId = {};
  int maxSlots = {};  // also the size of the bar, until generated orders start
  std::vector<RequirementSettings> requirements = {};
  std::vector<OrderSettings> orders = {};

  const OrderSettings* FindOrder(int orderId) const;
  void OnDeserialized() const;

  bool operator==(const RiggedOrderGroupSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"groupId", &RiggedOrderGroupSettings::groupId},
             Field{"maxSlots", &RiggedOrderGroupSettings::maxSlots, AtLeast(0), kMostPieces},
             Field{"requirements", &RiggedOrderGroupSettings::requirements},
             Field{"orders", &RiggedOrderGroupSettings::orders});
};

// The script that a new player's orders follow.
struct RiggedOrderCollectionSettings {
  std::vector<RiggedOrderGroupSettings> groups = {};
  std::vector<OrderSettings> poolOrders = {};  // fillers, for when the script pays too little

  const RiggedOrderGroupSettings* FindGroup(int groupId) const;
  const RiggedOrderGroupSettings* FindGroupOfOrder(int orderId) const;  // fillers have none
  // The same, and logs an order that the script does not know at all.
  const RiggedOrderGroupSettings* GroupOfKnownOrder(int orderId) const;
  void OnDeserialized() const;

  bool operator==(const RiggedOrderCollectionSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"riggedOrders", &RiggedOrderCollectionSettings::groups},
             Field{"poolOrders", &RiggedOrderCollectionSettings::poolOrders});
};
