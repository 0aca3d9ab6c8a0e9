/*
 * Stands in for the order manager in tests of code that needs one but no orders: lists and lookups
 * come back empty, and questions are answered with no or zero, whatever order or id is passed.
 */
#pragma once

#include "orders/order_manager_model.h"

// Nobody asks for anything. The test raises the events.
struct NoOrders : IOrderManagerModel {
  std::vector<OrderPtr> ActiveOrders() const override { return {}; }
  OrderPtr GetActiveOrderById(int) const override { return {}; }
  bool IsNewOrder(const IOrderModel&) const override { return false; }
  void ClearNewOrders() override {}
  int CompletedOrderCount() const override { return 0; }
  bool IsOrderComplete(int) const override { return false; }
  bool CanCompleteOrder(const IOrderModel&) const override { return false; }
  bool CompleteOrder(const IOrderModel&) override { return false; }
  OrderHold HoldOrder(const IOrderModel&) override { return {}; }
};
