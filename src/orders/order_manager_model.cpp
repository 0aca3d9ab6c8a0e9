/*
 * Carries an order from its arrival on the bar to its payment and removal, and passes on what the
 * coordinator, tracker and events models tell. Completion checks the order, lets the tracker take
 * the items and pay, and then tells the listeners. Removal is separate: it happens when the last
 * hold on a delivered order is dropped. The list of open orders is only read here; changes to it
 * go through the coordinator.
 */
#include "orders/order_manager_model.h"

#include "board/discovery/item_discovery_tracker.h"
#include "items/extra_points.h"
#include "orders/completed_order_tracker.h"
#include "orders/kinds/order_fallback_portrait_generator.h"
#include "orders/open_orders.h"
#include "orders/order_errors.h"
#include "orders/order_event_manager_model.h"
#include "orders/order_reports.h"
#include "orders/order_tracker_model.h"
#include "orders/special/special_orders_notifier_model.h"
#include "orders/supply/order_coordinator_model.h"
#include "progress/order_needs.h"
#include "sound/sound_effects_model.h"

// Here isActive means on the bar and not yet delivered, so a paid order that is merely held is
// reported as non active.
static void LogRefusal(const IOrderModel& order, bool isActive) {
  if (order.Type() == OrderType::SpecialOrder && order.IsDelivered()) {
    LogOrderFault("Trying to complete Special Order already notified {0}.", order.Id());
  } else if (isActive) {
    LogOrderFault("Cannot complete order. Progress not complete. Id: {0}", order.Id());
  } else {
    LogOrderFault("Cannot complete non active order. Id: {0}", order.Id());
  }
}

OrderManagerModel::OrderManagerModel(const OpenOrders& open, OrderCoordinatorModel& coordinator,
                                     const OrderEventManagerModel& events,
                                     OrderTrackerModel& tracker,
                                     const CompletedOrderTracker& completed,
                                     OrderFallbackPortraitGenerator& portraits,
                                     SpecialOrdersNotifierModel& notifier, const IOrderNeeds& needs,
                                     IItemDiscoveryTracker& discovery, ISoundEffectsModel& sounds,
                                     OrderReports& reports,
                                     const ExtraPointCallbackProvider& eventPoints)
    : open_(open),
      coordinator_(coordinator),
      tracker_(tracker),
      completed_(completed),
      portraits_(portraits),
      notifier_(notifier),
      needs_(needs),
      discovery_(discovery),
      sounds_(sounds),
      reports_(reports),
      eventPoints_(eventPoints) {
  subscriptions_ += coordinator_.OnOrderActivated.Subscribe(
      [this](const auto& order) { HandleActivation(order); });
  subscriptions_ += coordinator_.OnOrderDeactivated.Subscribe(
      [this](const auto& order) { HandleDeactivation(*order); });
  subscriptions_ += coordinator_.OnOrdersUpdated.Subscribe([this] { HandleOrdersUpdated(); });
  subscriptions_ += events.OnOrdersUpdated.Subscribe([this] { OnOrdersUpdated.Raise(); });
  subscriptions_ +=
      coordinator_.OnOrderSortingChanged.Subscribe([this] { OnOrderSortingChanged.Raise(); });
  subscriptions_ += tracker_.OnOrderProgressUpdated.Subscribe([this](const OrderPtr& order) {
    // Sorted first, so that listeners to the progress find the bar in its new order.
    coordinator_.Sort();
    needs_.OnOrderProgress.Raise(order->ItemObjectives());
    OnOrderProgress.Raise(order);
  });
  subscriptions_ += tracker_.OnOrderProgressCompleted.Subscribe([this](const OrderPtr& order) {
    needs_.OnOrderProgressCompleted.Raise(order->ItemObjectives());
    OnOrderProgressCompleted.Raise(order);
  });
}

// A snapshot that shares the orders: it stays valid while the bar changes.
std::vector<OrderPtr> OrderManagerModel::ActiveOrders() const {
  return {open_.list.begin(), open_.list.end()};
}

OrderPtr OrderManagerModel::GetActiveOrderById(int orderId) const {
  for (const auto& order : open_.list) {
    if (order->Id() == orderId) return order;
  }
  return nullptr;
}

bool OrderManagerModel::IsNewOrder(const IOrderModel& order) const {
  return newOrders_.contains(order.InstanceId());
}

int OrderManagerModel::CompletedOrderCount() const { return completed_.CompletedOrderCount(); }

bool OrderManagerModel::IsOrderComplete(int orderId) const {
  return completed_.IsOrderCompleted(orderId);
}

// Relies on the last count of the items, which may lag behind the board; CompleteOrder() can
// therefore still refuse after this was true.
bool OrderManagerModel::CanCompleteOrder(const IOrderModel& order) const {
  return Find(order.InstanceId()) && !order.IsDelivered() && order.IsProgressComplete();
}

bool OrderManagerModel::CompleteOrder(const IOrderModel& asked) {
  if (!CanCompleteOrder(asked)) {
    LogRefusal(asked, Find(asked.InstanceId()) && !asked.IsDelivered());
    return false;
  }
  // From here on the bar's own model is used, as the caller has only the read-only interface.
  const std::shared_ptr<OrderModel> order = Find(asked.InstanceId());
  if (!tracker_.TryBeginDelivery(*order)) return false;
  // Keeps the order on the bar until this method returns. If no listener has taken a copy by then,
  // the drop of this one removes the order. On an early return the drop removes nothing, as long
  // as the order is not marked delivered.
  const OrderHold hold = HoldOrder(*order);

  const bool isSpecial = order->Type() == OrderType::SpecialOrder;
  if (isSpecial) notifier_.NotifySpecialOrderCompleted(order->Id());
  // Taken once, so the tracker and the listeners of OnOrderRewarded get the same list.
  const std::vector<GenericRewardSettings> payout = order->Payout();
  if (!tracker_.CompleteOrder(*order, payout)) return false;
  if (!isSpecial) coordinator_.CompleteOrder(*order);  // else after its last act
  eventPoints_.ProcessOrderCompletion(*order);

  sounds_.PlayOrderDelivered();
  reports_.OrderCompleted(order->Data());
  // Raised while the hold above still lives, so a listener that calls HoldOrder() gets a copy of
  // it and the order stays without a gap.
  OnOrderRewarded.Raise(order, payout);
  return true;
}

// All holders of one order share a single hold, so the order leaves with the last copy. The map
// has only a weak reference, or the order would never be let go.
OrderHold OrderManagerModel::HoldOrder(const IOrderModel& order) {
  const OrderInstanceId instanceId = order.InstanceId();
  if (OrderHold held = holds_[instanceId].lock()) return held;
  // Nothing is owned or deleted: the pointer only makes the hold test as true, and the deleter
  // serves as the callback. The Ref lets a hold outlive the manager, in which case its end does
  // nothing.
  const OrderHold hold(this, [self = Ref<OrderManagerModel>(this), instanceId](void*) {
    if (self) self->NotifyOrderCompleted(instanceId);
  });
  holds_[instanceId] = hold;
  return hold;
}

void OrderManagerModel::HandleActivation(const std::shared_ptr<OrderModel>& order) {
  portraits_.PortraitConsume(*order);
  tracker_.TrackOrder(order);
  // Stays new until ClearNewOrders() or until it leaves the bar.
  newOrders_.insert(order->InstanceId());
  // Special orders are tracked and marked new, but their items are not announced as needed;
  // HandleDeactivation() leaves them out in the same way.
  if (order->Type() == OrderType::SpecialOrder) return;
  needs_.OnOrderActivated.Raise(order->ItemObjectives());
}

void OrderManagerModel::HandleDeactivation(OrderModel& order) {
  tracker_.UntrackOrder(order);
  newOrders_.erase(order.InstanceId());
  if (order.Type() == OrderType::SpecialOrder) return;
  needs_.OnOrderDeactivated.Raise(order.ItemObjectives());
}

void OrderManagerModel::HandleOrdersUpdated() {
  // A discovery may bring another order, so this walks a copy.
  for (const OrderPtr& order : ActiveOrders()) {
    // Items that are asked for count as discovered before the player has had one, and so do those
    // given as a reward.
    for (const int itemId : order->ItemObjectives()) discovery_.DiscoverItem(itemId);
    for (const GenericRewardSettings& reward : order->Rewards()) {
      if (reward.itemReward) discovery_.DiscoverItem(reward.itemReward->id);
    }
  }
  // The needs are told first, so that whoever hears of the update next can already ask them.
  needs_.OnOrdersUpdated.Raise();
  OnOrdersUpdated.Raise();
}

// Runs when the last copy of a hold is dropped, after a refused delivery too. The order may be
// gone by then, or still unpaid, and a special order waits for its last act; in these cases
// nothing is removed.
void OrderManagerModel::NotifyOrderCompleted(OrderInstanceId instanceId) {
  holds_.erase(instanceId);
  const std::shared_ptr<OrderModel> order = Find(instanceId);
  if (!order || !order->IsDelivered() || order->Type() == OrderType::SpecialOrder) return;
  coordinator_.RemoveOrder(*order);
}

// Goes by instance, not by Id(): a card that has kept an old order gets null, even when another
// instance with the same Id() is on the bar.
std::shared_ptr<OrderModel> OrderManagerModel::Find(OrderInstanceId instanceId) const {
  for (const auto& order : open_.list) {
    if (order->InstanceId() == instanceId) return order;
  }
  return nullptr;
}
