/*
 * Creates timed orders on request and runs one countdown for them all. The activation of a timed
 * order starts the countdown if it is not running. Each tick then looks up the open timed orders
 * afresh, removes those whose time is up and tells the listeners of the others.
 */
#include "orders/timed/timed_order_manager_model.h"

#include "orders/open_orders.h"
#include "orders/order_event_manager_model.h"
#include "orders/supply/order_coordinator_model.h"

static constexpr double kSecondsBetweenTicks = 0.5;

TimedOrderManagerModel::TimedOrderManagerModel(const OpenOrders& open,
                                               OrderCoordinatorModel& coordinator,
                                               OrderEventManagerModel& events,
                                               ICoroutineRunner& runner)
    : open_(open),
      coordinator_(coordinator),
      events_(events),
      countdown_(runner),
      arrivals_(coordinator.OnOrderActivated.Subscribe([this](const auto& order) {
        // One routine serves all timed orders, so a second arrival leaves it as it is.
        if (order->Type() == OrderType::TimedOrder && !countdown_.IsRunning()) {
          countdown_.Start(CountDown(*this));
        }
      })) {}

bool TimedOrderManagerModel::TryCreateTimedOrder(
    const TimedOrderSettings& settings,
    const std::optional<LiveOpsSmartRewardConsumerSettings>& consumer) {
  TimedOrderPtr order = TryGetTimedOrder(settings.id);
  const bool isNew = !order;
  if (isNew) order = coordinator_.TryGenerateTimedOrder(settings);
  if (!order) return false;
  // An order that was open already takes the new consumer too, even an empty one, though the
  // result is false then. This comes before the refresh because Accept reads the consumer.
  order->Setup(consumer);
  events_.RefreshOrders();
  return isNew;
}

TimedOrderPtr TimedOrderManagerModel::TryGetTimedOrder(int orderId) const {
  for (const TimedOrderPtr& order : OpenTimedOrders()) {
    if (order->Id() == orderId) return order;
  }
  return nullptr;
}

// One that is paid has no time any more, though it may still be seen.
std::vector<TimedOrderPtr> TimedOrderManagerModel::OpenTimedOrders() const {
  std::vector<TimedOrderPtr> orders;
  for (const auto& order : open_.list) {
    if (order->Type() != OrderType::TimedOrder || order->IsDelivered()) continue;
    orders.push_back(std::static_pointer_cast<TimedOrderModel>(order));
  }
  return orders;
}

Routine TimedOrderManagerModel::CountDown(TimedOrderManagerModel& self) {
  while (true) {
    co_await Seconds(kSecondsBetweenTicks);
    // A list of its own with shared ownership, so that removing an order disturbs neither the loop
    // nor the order in hand.
    const std::vector<TimedOrderPtr> orders = self.OpenTimedOrders();
    // The next arrival starts the countdown again.
    if (orders.empty()) co_return;
    for (const TimedOrderPtr& order : orders) {
      // Comes before the check: if the calendar was set back, the end is first pulled in to one
      // duration from now.
      order->KeepTime();
      if (order->HasTimedOut()) {
        self.coordinator_.RemoveOrder(*order);
      } else {
        order->OnTimerUpdated.Raise();
      }
    }
  }
}
