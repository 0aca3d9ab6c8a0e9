#pragma once

#include "base/coroutine_runner.h"
#include "orders/timed/timed_order_model.h"

class OrderCoordinatorModel;
class OrderEventManagerModel;
struct OpenOrders;

// Where events put orders on the bar that don't stay for ever. Lets their clocks run, and takes
// them off when their time is up.
class TimedOrderManagerModel {
 public:
  TimedOrderManagerModel(const OpenOrders& open, OrderCoordinatorModel& coordinator,
                         OrderEventManagerModel& events, ICoroutineRunner& runner);

  // False: one with this id is open already and goes on, or there can be none.
  bool TryCreateTimedOrder(const TimedOrderSettings& settings,
                           const std::optional<LiveOpsSmartRewardConsumerSettings>& consumer = {});
  TimedOrderPtr TryGetTimedOrder(int orderId) const;  // null: none is open

 private:
  std::vector<TimedOrderPtr> OpenTimedOrders() const;
  static Routine CountDown(TimedOrderManagerModel& self);

  const OpenOrders& open_;
  OrderCoordinatorModel& coordinator_;
  OrderEventManagerModel& events_;
  UniqueCoroutine countdown_;
  Subscription arrivals_;
};
