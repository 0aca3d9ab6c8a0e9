#pragma once

#include <memory>
#include <vector>

#include "base/event.h"
#include "orders/order_model.h"

// Keeps a delivered order on the bar for as long as a copy of it lives.
using OrderHold = std::shared_ptr<void>;

// What the neighbours ask for, and what they pay. Which items they want is told by IOrderNeeds.
class IOrderManagerModel {
 public:
  virtual ~IOrderManagerModel() = default;
  virtual void Initialize() = 0;

  virtual std::vector<OrderPtr> ActiveOrders() const = 0;       // as they stand in the bar
  virtual OrderPtr GetActiveOrderById(int orderId) const = 0;   // the first; null: none
  virtual bool IsNewOrder(const IOrderModel& order) const = 0;  // came since ClearNewOrders
  virtual void ClearNewOrders() = 0;

  virtual int CompletedOrderCount() const = 0;
  virtual bool IsOrderComplete(int orderId) const = 0;  // knows scripted and special orders only

  // Takes the items and pays. The order leaves the bar at once, unless somebody holds it; a special
  // order stays until its last act is over.
  virtual bool CanCompleteOrder(const IOrderModel& order) const = 0;
  virtual bool CompleteOrder(const IOrderModel& order) = 0;  // false: refused, nothing changed
  [[nodiscard]] virtual OrderHold HoldOrder(const IOrderModel& order) = 0;

  Event<> OnOrdersUpdated;  // orders have come or gone
  Event<> OnOrderSortingChanged;
  Event<OrderPtr> OnOrderProgress;           // its items were counted again
  Event<OrderPtr> OnOrderProgressCompleted;  // after that, each time that all are there
  Event<OrderPtr, std::vector<GenericRewardSettings>> OnOrderRewarded;  // with what it has paid
  Event<> OnScrollValueChanged;                                         // the bar is scrolled
};
