/*
 * Takes one special order at a time from its offer to its removal. LookForOrder picks the next id
 * and asks the coordinator for the order, which comes back through OnOrderActivated into
 * HandleActivation and is held in active_. The notifier's events then move it on: the tap clears
 * the pending id, the end of the start act lends the source, completion sets
 * hasNotifiedCompletion, and the end of the last act runs Finish, which looks for the next one.
 * The steps are noted in data_.specialOrdersData, so a restarted game can go on between them.
 */
#include "orders/special/special_order_manager_model.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "base/error.h"
#include "economy/rewards/reward_manager.h"
#include "items/removal/item_remover.h"
#include "options/game_global_settings.h"
#include "orders/completed_order_tracker.h"
#include "orders/requirements/continuous_requirement_tracker.h"
#include "orders/special/special_order_factory.h"
#include "orders/special/special_orders_badge_model.h"
#include "orders/special/special_orders_notifier_model.h"
#include "orders/supply/order_coordinator_model.h"

static int LinkedSourceOf(const OrderData& order) {
  if (!order.sourceId) throw InvalidOperationError("Linked Source not found for Special Order.");
  return *order.sourceId;
}

// Of its generator, and of all that this makes.
static std::vector<int> FamiliesLentBy(const OrderData& order) {
  if (!order.productsFamily) {
    throw InvalidOperationError("Products Family not found for Special Order.");
  }
  return {GameGlobalSettings::ItemSettings::GetItemFamily(LinkedSourceOf(order)),
          *order.productsFamily};
}

// The coordinator raises OnOrderActivated while it restores the saved orders, so the subscription
// made here must exist by then, or active_ would stay empty for a restored order.
void SpecialOrderManagerModel::Initialize() {
  const OrderRecords& active = data_.activeOrders.At(OrderType::SpecialOrder);
  std::vector<int> stillLent;  // the next order may lend the same again
  const auto takeBack = [&](const OrderData& order) {
    if (!order.sourceId || !order.productsFamily) return;
    std::vector<int> families = FamiliesLentBy(order);
    // If completed order 201 and active order 205 lend the same two families, both are struck from
    // the list here and the items of 205 stay on the board.
    std::erase_if(families, [&](int family) { return std::ranges::count(stillLent, family) > 0; });
    remover_.RemoveItemsFromCategory(families, 0);
  };
  for (const OrderRecord& order : active) {
    const bool lends = order->sourceId && order->productsFamily;
    if (lends && factory_.CanRestore(order->id)) stillLent = FamiliesLentBy(*order);
  }
  for (const OrderRecord& order : data_.completedOrders.At(OrderType::SpecialOrder)) {
    takeBack(*order);
  }
  for (const OrderRecord& order : active) {
    if (factory_.CanRestore(order->id)) continue;  // else it leaves the bar, too
    takeBack(*order);
    // The flag is cleared in the same step, as HandleActivation would otherwise mark the next
    // order as delivered. Booking a paid order keeps it from being offered again.
    const bool isPaid = std::exchange(data_.specialOrdersData.hasNotifiedCompletion, false);
    if (isPaid) completed_.CompleteOrder(*order);
  }
  subscriptions_ +=
      notifier_.OnSpecialOrderButtonClick.Subscribe([this](int) { HandleButtonClick(); });
  subscriptions_ += notifier_.OnStartSpecialOrderActCompleted.Subscribe([this] { LendSource(); });
  subscriptions_ += notifier_.OnSpecialOrderCompleted.Subscribe(
      [this](int) { data_.specialOrdersData.hasNotifiedCompletion = true; });
  subscriptions_ += notifier_.OnEndSpecialOrderActCompleted.Subscribe([this] { Finish(); });
  subscriptions_ += coordinator_.OnOrderActivated.Subscribe(
      [this](const auto& order) { HandleActivation(order); });
  subscriptions_ += progress_.OnTrackerUpdated.Subscribe([this] { LookForOrder(); });
}

// A saved id whose order could not be restored is not waiting.
std::optional<int> SpecialOrderManagerModel::PendingSpecialOrderId() const {
  return active_ ? data_.specialOrdersData.pendingSpecialOrderId : std::nullopt;
}

void SpecialOrderManagerModel::LookForOrder() {
  if (active_) return;
  // Replaces the whole struct, so the active id and the completion flag of the last order fall
  // back to their defaults. It must come before the call below, during which HandleActivation
  // reads both the flag and the pending id.
  data_.specialOrdersData = {.pendingSpecialOrderId = factory_.GetPendingSpecialOrderId()};
  if (data_.specialOrdersData.pendingSpecialOrderId) coordinator_.TryGenerateSpecialOrder();
}

void SpecialOrderManagerModel::HandleActivation(const std::shared_ptr<OrderModel>& order) {
  if (order->Type() != OrderType::SpecialOrder) return;
  if (active_) {
    throw InvalidOperationError(
        "A Special order has been activated when other is already active, that is invalid.");
  }
  active_ = order;
  order->SetDelivered(data_.specialOrdersData.hasNotifiedCompletion);  // before a restart
  data_.specialOrdersData.activeSpecialOrderId = order->Id();
  std::optional<int>& pending = data_.specialOrdersData.pendingSpecialOrderId;
  // A restored order whose button was already tapped has no pending id and must not get one again.
  if (pending) pending = order->Id();  // those before it may have been dropped
  Announce();
}

void SpecialOrderManagerModel::HandleButtonClick() {
  data_.specialOrdersData.pendingSpecialOrderId.reset();
  Announce();
}

void SpecialOrderManagerModel::Announce() {
  badge_.SetOrderWaiting(HasPendingSpecialOrder());
  OnSpecialOrderUpdated.Raise();
}

void SpecialOrderManagerModel::LendSource() {
  if (!active_) throw InvalidOperationError("Active Special Order not found.");
  const int sourceId = LinkedSourceOf(active_->Data());
  rewards_.GrantReward(GenericRewardSettings::CreateItemRewardSettings(sourceId, 1), true,
                       RewardType::SpecialOrder, RewardSource::SpecialOrders);
}

void SpecialOrderManagerModel::Finish() {
  if (!active_) throw InvalidOperationError("No Special Order found.");
  const std::shared_ptr<OrderModel> order = active_;
  // Comes first because it throws when the order lacks its source or family, and then nothing has
  // been booked yet.
  remover_.RemoveItemsFromCategory(FamiliesLentBy(order->Data()), 0);
  coordinator_.CompleteOrder(*order);
  data_.specialOrdersData.hasNotifiedCompletion = false;  // it is booked now
  coordinator_.RemoveOrder(*order);
  // LookForOrder returns at once while active_ is set.
  active_.reset();
  LookForOrder();
}
