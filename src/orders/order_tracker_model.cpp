/*
 * Keeps a map of the orders being followed, by instance id, and turns their progress into events
 * and vibrations. Delivery has two steps: TryBeginDelivery counts again and marks the order as
 * delivered, then CompleteOrder takes the items and pays, or undoes that mark. A change of board
 * makes every undelivered order in the map count again.
 */
#include "orders/order_tracker_model.h"

#include <utility>

#include "base/error.h"
#include "board/active_board.h"
#include "economy/rewards/reward_manager.h"
#include "items/removal/item_remover.h"
#include "orders/item_order_tracker.h"
#include "orders/order_item_move_model.h"
#include "ui/special_effects_config_settings.h"

// It hears of another board before the bar and the cells do, which show what it has counted.
OrderTrackerModel::OrderTrackerModel(IItemRemoverManager& remover, IRewardManagerModel& rewards,
                                     OrderItemMoveModel& flights, IHapticsManagerModel& haptics,
                                     const ISettings<SpecialEffectsConfigSettings>& effects,
                                     const ActiveBoardChangeNotifier& activeBoard)
    : remover_(remover),
      rewards_(rewards),
      flights_(flights),
      haptics_(haptics),
      effects_(effects),
      boardChange_(activeBoard.OnChange.Subscribe([this] { RecountAll(); })) {}

void OrderTrackerModel::TrackOrder(const std::shared_ptr<OrderModel>& order) {
  if (tracked_.contains(order->InstanceId())) {
    throw InvalidOperationError("Trying to track an order with a repeated instance Id.");
  }
  // Tracking starts before the subscription below exists, so HandleProgress hears only what is
  // raised after the start.
  order->Tracker().StartTracking();
  tracked_[order->InstanceId()] = {
      order, order->Tracker().OnProgress.Subscribe([this, order] { HandleProgress(order); })};
}

// Erasing drops the map's share of the order, which is used again afterwards, so the caller must
// hold a share of its own.
void OrderTrackerModel::UntrackOrder(OrderModel& order) {
  if (tracked_.erase(order.InstanceId()) == 0) {
    throw InvalidOperationError("Trying to untrack an order that is not being tracked.");
  }
  order.Tracker().StopTracking();
}

bool OrderTrackerModel::TryBeginDelivery(OrderModel& order) {
  // The last count may be out of date, and the decision below rests on it.
  order.Tracker().Recount();
  if (!order.IsProgressComplete()) {
    order.Tracker().EvaluateProgress();
    return false;
  }
  // From here RecountAll passes over the order, though it stays in the map until UntrackOrder.
  order.SetDelivered(true);
  order.Tracker().StopTracking();
  return true;
}

bool OrderTrackerModel::CompleteOrder(OrderModel& order,
                                      const std::vector<GenericRewardSettings>& payout) {
  // Items go first and the payout follows, so a failed removal pays nothing. The branch below
  // reverses both steps of TryBeginDelivery: the mark and the stopped tracking.
  if (!TryRemoveOrderItems(order)) {
    order.SetDelivered(false);
    order.Tracker().StartTracking();
    return false;
  }
  const bool isSpecial = order.Type() == OrderType::SpecialOrder;
  rewards_.GrantRewards(payout, false, RewardType::Order,
                        isSpecial ? RewardSource::SpecialOrders : RewardSource::Orders);
  return true;
}

void OrderTrackerModel::RecountAll() {
  for (const auto& [instanceId, each] : tracked_) {
    if (!each.order->IsDelivered()) each.order->Tracker().Recount();
  }
}

void OrderTrackerModel::HandleProgress(const OrderPtr& order) {
  // A copy, so both vibrations come from the same settings whatever the listeners do in between.
  const HapticsSettings feel = effects_->hapticsSettings;
  // Clearing the flag when progress is incomplete lets a later completion count as a new one.
  if (!order->IsProgressComplete()) order->wasPreviouslyCompleted = false;
  OnOrderProgressUpdated.Raise(order);
  haptics_.Vibrate(feel.orderItemAchievedFeedback);
  // Asked again, since listeners to the update have run by now and may have changed the progress.
  if (!order->IsProgressComplete()) return;
  OnOrderProgressCompleted.Raise(order);
  haptics_.Vibrate(feel.orderReadyFeedback);
}

// Listens to the remover while it works, to learn where each item came from, and starts the
// flights only once the whole removal has succeeded.
bool OrderTrackerModel::TryRemoveOrderItems(const OrderModel& order) {
  std::vector<std::pair<Vec2, int>> fromBoard;
  std::vector<int> fromStorage;
  Subscriptions removals;
  // The cell's position is noted during the removal itself. Both handlers write to local lists, so
  // they must not outlive this call.
  removals += remover_.OnBoardEntryRemoved.Subscribe([&](const EntryRef& cell, int itemId) {
    fromBoard.emplace_back(cell->WorldPosition(), itemId);
  });
  removals +=
      remover_.OnStorageEntryRemoved.Subscribe([&](int itemId) { fromStorage.push_back(itemId); });
  if (!remover_.RemoveOrderItems(order.ItemObjectives())) return false;
  removals.Drop();

  for (const auto& [origin, itemId] : fromBoard) {
    flights_.MoveCollectedItem(origin, order.InstanceId(), itemId);
  }
  for (const int itemId : fromStorage) {
    flights_.MoveStorageInventoryItem(order.InstanceId(), itemId);
  }
  return true;
}
