#pragma once

#include <map>
#include <memory>
#include <set>
#include <vector>

#include "base/event.h"
#include "base/ref.h"
#include "orders/order_model.h"

class CompletedOrderTracker;
class ExtraPointCallbackProvider;
class IItemDiscoveryTracker;
class IOrderNeeds;
class ISoundEffectsModel;
class OrderCoordinatorModel;
class OrderEventManagerModel;
class OrderFallbackPortraitGenerator;
class OrderReports;
class OrderTrackerModel;
class SpecialOrdersNotifierModel;
struct OpenOrders;

// Keeps a delivered order on the bar for as long as a copy of it lives.
using OrderHold = std::shared_ptr<void>;

// What the neighbours ask for, and what they pay. Which items they want is told by IOrderNeeds.
class IOrderManagerModel {
 public:
  virtual ~IOrderManagerModel() = default;

  virtual std::vector<OrderPtr> ActiveOrders() const = 0;       // as they stand in the bar
  virtual OrderPtr GetActiveOrderById(int orderId) const = 0;   // the first; null: none
  virtual bool IsNewOrder(const IOrderModel& order) const = 0;  // came since ClearNewOrders
  virtual void ClearNewOrders() = 0;

  virtual int CompletedOrderCount() const = 0;
  virtual bool IsOrderComplete(int orderId) const = 0;  // knows scripted and special orders only

  // Takes the items and pays. The order leaves the bar at once, unless somebody holds it; a special
  // order stays until its last act is over.
  virtual bool CanCompleteOrder(const IOrderModel& order) const = 0;
  // False: refused, nothing changed.
  [[nodiscard]] virtual bool CompleteOrder(const IOrderModel& order) = 0;
  [[nodiscard]] virtual OrderHold HoldOrder(const IOrderModel& order) = 0;

  Event<> OnOrdersUpdated;  // orders have come or gone
  Event<> OnOrderSortingChanged;
  Event<OrderPtr> OnOrderProgress;           // its items were counted again
  Event<OrderPtr> OnOrderProgressCompleted;  // after that, each time that all are there
  Event<OrderPtr, std::vector<GenericRewardSettings>> OnOrderRewarded;  // with what it has paid
  Event<> OnScrollValueChanged;                                         // the bar is scrolled
};

class OrderManagerModel : public IOrderManagerModel, public Referable {
 public:
  OrderManagerModel(const OpenOrders& open, OrderCoordinatorModel& coordinator,
                    const OrderEventManagerModel& events, OrderTrackerModel& tracker,
                    const CompletedOrderTracker& completed,
                    OrderFallbackPortraitGenerator& portraits, SpecialOrdersNotifierModel& notifier,
                    const IOrderNeeds& needs, IItemDiscoveryTracker& discovery,
                    ISoundEffectsModel& sounds, OrderReports& reports,
                    const ExtraPointCallbackProvider& eventPoints);

  std::vector<OrderPtr> ActiveOrders() const override;
  OrderPtr GetActiveOrderById(int orderId) const override;
  bool IsNewOrder(const IOrderModel& order) const override;
  void ClearNewOrders() override { newOrders_.clear(); }

  int CompletedOrderCount() const override;
  bool IsOrderComplete(int orderId) const override;

  bool CanCompleteOrder(const IOrderModel& order) const override;
  [[nodiscard]] bool CompleteOrder(const IOrderModel& order) override;
  OrderHold HoldOrder(const IOrderModel& order) override;

 private:
  void HandleActivation(const std::shared_ptr<OrderModel>& order);
  void HandleDeactivation(OrderModel& order);
  void HandleOrdersUpdated();
  void NotifyOrderCompleted(OrderInstanceId instanceId);
  std::shared_ptr<OrderModel> Find(OrderInstanceId instanceId) const;

  const OpenOrders& open_;
  OrderCoordinatorModel& coordinator_;
  OrderTrackerModel& tracker_;
  const CompletedOrderTracker& completed_;
  OrderFallbackPortraitGenerator& portraits_;
  SpecialOrdersNotifierModel& notifier_;
  const IOrderNeeds& needs_;
  IItemDiscoveryTracker& discovery_;
  ISoundEffectsModel& sounds_;
  OrderReports& reports_;
  const ExtraPointCallbackProvider& eventPoints_;
  std::set<OrderInstanceId> newOrders_;
  std::map<OrderInstanceId, std::weak_ptr<void>> holds_;
  Subscriptions subscriptions_;
};
