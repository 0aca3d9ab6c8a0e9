/*
 * Fills the order bar and keeps the saved active orders in step with it. Fill handles staged,
 * scripted and pool orders in that order, while special, timed and convenient orders are added
 * directly. A new order passes through Activate and Place, which put it on the bar, lend its
 * record to the save and tell listeners such as SpecialOrderManagerModel. A delivery is booked by
 * CompleteOrder, and RemoveOrder then frees the place and fills it again. Whoever needs to hear of
 * restored orders must subscribe before Initialize.
 */
#include "orders/supply/order_coordinator_model.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "base/log.h"
#include "board/active_board.h"
#include "orders/choice/order_items_info_manager.h"
#include "orders/completed_order_tracker.h"
#include "orders/kinds/convenient_order_item_tracker_model.h"
#include "orders/kinds/order_factory.h"
#include "orders/kinds/order_pool_factory.h"
#include "orders/kinds/rigged_order_settings.h"
#include "orders/open_orders.h"
#include "orders/order_reports.h"
#include "orders/requirements/continuous_requirement_tracker.h"
#include "orders/supply/order_difficulty_section_manager_model.h"
#include "orders/supply/order_sorting.h"
#include "orders/timed/timed_order_model.h"

// With few items to choose from, every order that is made may repeat one on the bar.
static constexpr int kMostVainTries = 8;

OrderCoordinatorModel::OrderCoordinatorModel(
    OrderManagerData& data, OpenOrders& open, OrderFactory& factory, const OrderPoolFactory& pool,
    OrderDifficultySectionManagerModel& sections, ConvenientOrderItemTrackerModel& convenientItems,
    CompletedOrderTracker& completed, OrderItemsInfoManager& itemsInfo,
    const ContinuousRequirementTracker& progress, const ActiveBoardChangeNotifier& activeBoard,
    const ISettings<OrderConfigSettings>& config,
    const ISettings<RiggedOrderCollectionSettings>& script, OrderReports& reports)
    : data_(data),
      open_(open),
      factory_(factory),
      pool_(pool),
      sections_(sections),
      convenientItems_(convenientItems),
      completed_(completed),
      itemsInfo_(itemsInfo),
      progress_(progress),
      activeBoard_(activeBoard),
      config_(config),
      script_(script),
      reports_(reports) {}

void OrderCoordinatorModel::Initialize() {
  RestoreOrders();
  sections_.Replenish();  // only now they know their slots, and which items are spoken for
  subscriptions_ += progress_.OnTrackerUpdated.Subscribe([this] { Fill({.scripted = true}); });
  subscriptions_ += sections_.OnStagedOrderDelayEnded.Subscribe([this] {
    if (!IsBarFull()) Fill({.staged = true});
  });
  subscriptions_ +=
      sections_.OnOrderBufferGenerated.Subscribe([this] { GenerateRemainingOrders(); });
  subscriptions_ += activeBoard_.OnChange.Subscribe([this] {
    Sort();  // other items count now
    GenerateRemainingOrders();
  });

  // Comes after the subscriptions, so that a delay found to be over in this call still reaches
  // Fill.
  sections_.RestoreDelayedOrders();
  OnOrdersUpdated.Raise();
  GenerateRemainingOrders();
  // Convenient orders count towards the bar once they are shown, so they come last and the other
  // kinds get their places first.
  AddConvenientOrders();
}

bool OrderCoordinatorModel::TryGenerateSpecialOrder() {
  // Finish has CompleteOrder take the old record out of this list before it looks for the next
  // order, otherwise this would refuse. The slots are not asked: a special order may go beyond the
  // limit of the bar.
  if (!data_.activeOrders.At(OrderType::SpecialOrder).empty()) return false;
  const auto order = factory_.TryGenerateNewOrder(OrderType::SpecialOrder);
  if (!order) return false;
  Activate(order);
  Sort();
  OnOrdersUpdated.Raise();
  return true;
}

std::shared_ptr<TimedOrderModel> OrderCoordinatorModel::TryGenerateTimedOrder(
    const TimedOrderSettings& settings) {
  const auto order = factory_.TryGenerateNewTimedOrder(settings);
  if (!order) return nullptr;
  Activate(order);
  Sort();
  OnOrdersUpdated.Raise();
  return order;
}

void OrderCoordinatorModel::CompleteOrder(OrderModel& order) {
  // The record returns from the save to the order before it is booked. The order itself stays on
  // the bar until RemoveOrder.
  order.TakeRecordBackFrom(data_.activeOrders.At(order.Type()));
  completed_.CompleteOrder(order.Data());
  itemsInfo_.HandleItemsDelivered(order.ItemObjectives());
}

void OrderCoordinatorModel::RemoveOrder(OrderModel& order) {
  const auto place = std::find_if(open_.list.begin(), open_.list.end(),
                                  [&](const auto& each) { return each.get() == &order; });
  if (place == open_.list.end()) return;
  // Keeps the order alive after the erase, as the list may have held the last pointer to what
  // `order` refers to.
  const std::shared_ptr<OrderModel> removed = *place;
  open_.list.erase(place);
  // After CompleteOrder the record has already been taken back, so this is then the second call
  // for the same order.
  order.TakeRecordBackFrom(data_.activeOrders.At(order.Type()));

  Sort();
  // Listeners hear of the removal before new orders move into the free place.
  OnOrderDeactivated.Raise(removed);
  GenerateRemainingOrders();
  order.OnRemoved.Raise();
}

void OrderCoordinatorModel::Sort() {
  SortOrders(open_, config_->comparePartialProgress);
  OnOrderSortingChanged.Raise();
}

// What cannot be restored is not put back into the save.
void OrderCoordinatorModel::RestoreOrders() {
  OrderRecords saved;
  for (auto& [type, orders] : data_.activeOrders) {
    // Every list is emptied before the first order is restored, because Place lends records back
    // into these same lists.
    for (OrderRecord& order : std::exchange(orders, {})) saved.push_back(std::move(order));
  }
  for (OrderRecord& record : saved) {
    // Also drops a paid special order that the special order manager has just booked because it
    // could no longer be restored.
    if (completed_.IsOrderCompleted(record->id)) continue;
    const auto order = factory_.TryRestoreOrder(std::move(record));
    if (!order) continue;
    // The current group is worked out again from the restored orders, as MaxVisibleOrders depends
    // on it.
    if (order->Type() == OrderType::RiggedOrder) FollowRiggedGroupOf(order->Id());
    Place(order);
  }
  SortOrders(open_, config_->comparePartialProgress);
}

void OrderCoordinatorModel::Place(const std::shared_ptr<OrderModel>& order) {
  open_.list.push_back(order);
  order->LendRecordTo(data_.activeOrders.At(order->Type()));
  // Raised last, so listeners find the order both on the bar and in the save.
  OnOrderActivated.Raise(order);
}

void OrderCoordinatorModel::Activate(const std::shared_ptr<OrderModel>& order) {
  // Restored orders go straight to Place and so are not reported a second time.
  reports_.OrderActivated(order->Data());
  Place(order);
}

void OrderCoordinatorModel::GenerateRemainingOrders() {
  // On the alt board this asks for nothing. Scripted orders after progress and staged ones that
  // are due call Fill directly and do not pass this check.
  if (!activeBoard_.IsAlt()) Fill({.scripted = true, .generated = true});
}

// Never entered twice: taking an order refills its section, which wants to fill the bar again, and
// the same place would be given away twice.
void OrderCoordinatorModel::Fill(Wishes wishes) {
  wishes_.staged |= wishes.staged;
  wishes_.scripted |= wishes.scripted;
  wishes_.generated |= wishes.generated;
  // A nested call leaves its wishes and returns; the loop of the outer call picks them up in its
  // next pass.
  if (std::exchange(isFilling_, true)) return;

  while (wishes_.staged || wishes_.scripted || wishes_.generated) {
    // Cleared before the work starts, so a wish that arrives during this pass is kept for the
    // next.
    const Wishes now = std::exchange(wishes_, {});
    try {
      if (now.staged) ShowDueOrders();
      if (now.scripted) AddRiggedOrders();
      if (now.generated) AddPoolOrders();
    } catch (...) {
      // An exception ends this pass but not the loop. If it escaped, isFilling_ would stay set and
      // later calls would do nothing but note their wishes.
      LogException(std::current_exception(), "filling the order bar");
    }
    OnOrdersUpdated.Raise();
  }
  isFilling_ = false;
}

// A special or convenient order may have taken the place of a staged one, which waits for the next.
void OrderCoordinatorModel::ShowDueOrders() {
  // Asks IsBarFull, not OrderSlotsAvailable, which has already set places aside for staged orders.
  // With 5 places, 4 shown and 1 staged, no slot is available, yet the staged order may take the
  // fifth place.
  while (!IsBarFull()) {
    OrderRecord due = sections_.TakeDueOrder();
    if (!due) return;
    // A due order that cannot be restored is dropped, and the next one is tried.
    if (const auto order = factory_.TryRestoreOrder(std::move(due))) {
      Activate(order);
      Sort();
    }
  }
}

void OrderCoordinatorModel::AddRiggedOrders() {
  bool hasAdded = false;
  while (OrderSlotsAvailable() > 0) {
    const auto order = factory_.TryGenerateNewOrder(OrderType::RiggedOrder);
    if (!order) break;
    Activate(order);
    hasAdded = true;
    // The new order may open a later group with another slot limit, which the loop condition then
    // reads afresh.
    FollowRiggedGroupOf(order->Id());
    if (data_.unlockedRiggedGroups.Add(currentRiggedGroupId_)) {
      reports_.OrdersGroupUnlocked(currentRiggedGroupId_);
    }
  }
  if (hasAdded) Sort();
}

void OrderCoordinatorModel::AddPoolOrders() {
  if (!sections_.IsEnabled() || !pool_.CanGenerateOrders()) return;
  if (ForceMinimumOfOrders()) Sort();
  // The body is empty because staging itself uses up the slots: the staged count rises until none
  // is left or no section has an order to stage.
  while (OrderSlotsAvailable() > 0 && sections_.TryStageNextDelayedOrder()) {
  }
}

// True when it has added one.
bool OrderCoordinatorModel::ForceMinimumOfOrders() {
  bool hasAdded = false;
  for (int vainTries = 0; vainTries < kMostVainTries;) {
    // A place held for a staged order counts as room too. With 5 places, 2 shown and 3 staged no
    // slot is available, but a minimum of 3 can still be reached.
    const bool hasRoom = OrderSlotsAvailable() > 0 || sections_.StagedDelayedOrdersCount() > 0;
    if (!hasRoom || std::ssize(open_.list) >= config_->minSlots) break;
    OrderRecord next = sections_.ForceGetNextOrder();
    if (!next) {
      LogError("Trying to force get next order but received null data.");
      break;
    }
    // A repeated order is thrown away without being restored. Only failures raise vainTries, so
    // eight of them in one call end the search, even with successes in between.
    if (const auto order =
            IsRepeated(*next) ? nullptr : factory_.TryRestoreOrder(std::move(next))) {
      Activate(order);
      hasAdded = true;
    } else {
      ++vainTries;
    }
    // Follows failed tries as well, since they too have taken an order from its section. Should
    // this ask for another filling, Fill merely notes it, as it is already running.
    sections_.Replenish();
  }
  return hasAdded;
}

void OrderCoordinatorModel::AddConvenientOrders() {
  if (activeBoard_.IsAlt() || !convenientItems_.IsDue()) return;
  bool hasAdded = false;
  for (const int itemId : convenientItems_.TrackAvailableItems()) {
    // Convenient orders have their own limit, and the slots of the bar are not asked.
    if (!convenientItems_.HasRoom()) break;
    const auto order = factory_.TryGenerateNewConvenientOrder(itemId);
    if (!order) continue;
    Activate(order);
    hasAdded = true;
  }
  // When none was added the interval does not start, so the check stays due.
  if (!hasAdded) return;
  convenientItems_.StartInterval();
  Sort();
  OnOrdersUpdated.Raise();
}

int OrderCoordinatorModel::MaxVisibleOrders() const {
  // While the pool is still closed, the current scripted group sets the limit. A negative id or an
  // unknown group falls through to the general config.
  if (currentRiggedGroupId_ >= 0 && !pool_.CanGenerateOrders()) {
    const auto script = script_.Value();
    if (const auto* group = script->FindGroup(currentRiggedGroupId_)) return group->maxSlots;
  }
  const auto config = config_.Value();
  // With a threshold of 10, maxSlots 5 and reducedMaxSlots 4, nine completed orders allow 5 places
  // and the tenth brings it down to 4.
  const bool isReduced = completed_.CompletedOrderCount() >= config->ordersThreshold;
  return isReduced ? config->reducedMaxSlots : config->maxSlots;
}

bool OrderCoordinatorModel::IsBarFull() const {
  return std::ssize(open_.list) >= MaxVisibleOrders();
}

int OrderCoordinatorModel::OrderSlotsAvailable() const {
  // May be negative: 5 places with 4 shown and 1 staged give 0, and a special order on top gives
  // -1. That is why callers test for more than 0, and why the size is cast to a signed number
  // first.
  return MaxVisibleOrders() - static_cast<int>(open_.list.size()) -
         sections_.StagedDelayedOrdersCount();
}

bool OrderCoordinatorModel::IsRepeated(const OrderData& order) const {
  if (!config_->useRepeatedOrderFailsafe) return false;
  const std::vector<int>& items = order.itemObjectives;
  const auto asksForTheSame = [&](const auto& shown) {
    // The sequence of the items does not matter: a new order for items 7 and 9 repeats a shown one
    // for 9 and 7. An order for 7 alone does not, as the sizes differ.
    return shown->ItemObjectives().size() == items.size() &&
           std::all_of(items.begin(), items.end(),
                       [&](int itemId) { return shown->Progress().Contains(itemId); });
  };
  if (std::none_of(open_.list.begin(), open_.list.end(), asksForTheSame)) return false;
  LogWarning(
      "Tried to generate a repeated order with objectives: [ {0} ]\nAborting generation of this "
      "order while repeated order failsafe is on.",
      fmt::join(items, " "));
  return true;
}

void OrderCoordinatorModel::FollowRiggedGroupOf(int orderId) {
  const auto script = script_.Value();
  const RiggedOrderGroupSettings* group = script->FindGroupOfOrder(orderId);
  // The group does not go back: at group 3, an order of group 1 leaves it at 3. An order that
  // belongs to no group counts as group 0, which lifts a negative start value to 0.
  currentRiggedGroupId_ = std::max(currentRiggedGroupId_, group ? group->groupId : 0);
}
