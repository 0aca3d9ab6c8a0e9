/*
 * Tracks the tasks of the bound month. Bind makes missing tasks and subscribes to items, orders,
 * merges and wallets; their events advance the matching tasks directly in the month's data, raise
 * the model's own events and send side cards. The daily list is renewed when the reset time comes,
 * or on a board change if it is still to be made. CompleteReadyMissions takes the finished tasks
 * out and returns them to the caller. Release ends it all and drops the pointers to the month and
 * its balance.
 */
#include "events/almanac/missions_model.h"

#include <algorithm>

#include "base/log.h"
#include "board/active_board.h"
#include "board/cells/board_item_generator.h"
#include "board/moves/mergeable_item_manager_model.h"
#include "economy/wallets/wallets.h"
#include "events/almanac/mission_maker.h"
#include "hud/side_notification_model.h"
#include "orders/choice/order_item_selector.h"
#include "orders/order_manager_model.h"

using MissionType = ZidezadePassMissionType;

ZidezadePassEventMissionsModel::ZidezadePassEventMissionsModel(
    BoardItemGenerator& items, IOrderManagerModel& orders, MergeableItemManagerModel& merges,
    const OrderItemSelector& orderItems, const ActiveBoardChangeNotifier& activeBoard,
    SideNotificationModel& sideCards, IWalletsProvider& wallets, IRandomProvider& random,
    ICoroutineRunner& runner, const IDateTimeProvider& clock)
    : items_(items),
      orders_(orders),
      merges_(merges),
      orderItems_(orderItems),
      activeBoard_(activeBoard),
      sideCards_(sideCards),
      wallets_(wallets),
      random_(random),
      runner_(runner),
      clock_(clock) {}

void ZidezadePassEventMissionsModel::Bind(ZidezadePassEventData& month,
                                          const ZidezadePassEventBalanceSettings& balance) {
  // Drops the subscriptions of an earlier Bind; otherwise each event would count twice.
  Release();
  month_ = &month;
  balance_ = &balance;
  // An absent list means that the day's tasks are still to be made, while an empty one means that
  // there was nothing to offer and stays until the reset. On an event's board the list remains
  // absent after this call, hence the second check below.
  if (!month.totalDailyMissions) RenewDailyMissions();
  if (month.totalDailyMissions && !activeBoard_.IsAlt()) {
    // Takes out merge tasks whose item can no longer be made, since they could not be finished.
    // Completed ones stay, so that they can still be collected.
    std::erase_if(*month.totalDailyMissions, [this](const ZidezadePassMissionInstance& mission) {
      const bool hasGone = !items_.CanGenerateItem(mission.spriteId);
      return mission.missionType == MissionType::ItemMerge && !mission.isCompleted && hasGone;
    });
  }
  if (!month.monthlyMission.isMonthlyMission) RenewMonthlyMission();

  trackers_ += items_.OnNewItemCreated.Subscribe([this](const Ref<BoardItemModel>& item) {
    // An item that appears locked does not count as made.
    if (item->IsLocked()) return;
    Track(SpecialTaskType::MergeSpecificItems, 1, [&](const ZidezadePassMissionInstance& mission) {
      return mission.missionType == MissionType::ItemMerge && mission.spriteId == item->Id();
    });
  });
  trackers_ += orders_.OnOrderRewarded.Subscribe([this](auto&...) {
    Track(SpecialTaskType::CompleteOrders, 1, [](const ZidezadePassMissionInstance& mission) {
      return mission.missionType == MissionType::Order;
    });
  });
  // Merges move the monthly task; the daily merge tasks go by the new items above.
  trackers_ += merges_.OnMergeSuccessful.Subscribe([this](auto&) { TrackMerge(); });
  // The amount is passed on as the number of steps, so spending 30 coins moves a matching task by
  // 30.
  const auto listenTo = [this](ICurrencyWalletModel& wallet, MissionType type) {
    trackers_ += wallet.OnEarn.Subscribe(
        [this, type](int amount, auto&...) { TrackCurrency(type, TransactionType::Earn, amount); });
    trackers_ += wallet.OnSpend.Subscribe([this, type](int amount, auto&...) {
      TrackCurrency(type, TransactionType::Spend, amount);
    });
  };
  listenTo(wallets_.GetHardCurrencyWallet(), MissionType::HardCurrency);
  listenTo(wallets_.GetSoftCurrencyWallet(MapId::Map0), MissionType::SoftCurrency);

  reset_ = std::make_unique<ResetTypeContainer>(runner_, clock_, month.resetTypeData);
  trackers_ += reset_->OnResetTimeReached.Subscribe([this] { RenewDailyMissions(); });
  // Makes the list that had to wait while an event's board was active. With a list in place,
  // changing boards alters nothing.
  trackers_ += activeBoard_.OnChange.Subscribe([this] {
    if (!month_->totalDailyMissions) RenewDailyMissions();
  });
  trackers_ += reset_->OnTimeValueChanged.Subscribe(
      [this](TimeSpan) { OnDailyMissionResetUpdated.Raise(); });
  // Comes after the subscriptions, so that whatever it raises is already heard.
  reset_->UpdateResetTypes(balance.generalSettings.resetSettings);
}

void ZidezadePassEventMissionsModel::Release() {
  trackers_.Drop();  // also for a raise under way: the month may be gone
  reset_ = nullptr;
  month_ = nullptr;
  balance_ = nullptr;
  // Bind passes through here as well, so it too leaves this flag off.
  isTrackingActive_ = false;
}

bool ZidezadePassEventMissionsModel::AreDailyMissionsEnabled() const {
  return balance_ && balance_->generalSettings.dailyMissionsToggle;
}

// With 5 places and 3 tasks left the result is 3, and a negative setting gives 0. Checking month_
// covers balance_ too, as both are set and cleared together.
int ZidezadePassEventMissionsModel::VisibleCount() const {
  if (!month_ || !month_->totalDailyMissions) return 0;
  return std::clamp(balance_->dailyMissions.maxVisibleMissions, 0,
                    static_cast<int>(month_->totalDailyMissions->size()));
}

ZidezadePassEventMissionsModel::Missions ZidezadePassEventMissionsModel::VisibleDailyMissions()
    const {
  // Also guards the access below, because the count is 0 when there is no month or no list.
  if (!VisibleCount()) return {};
  // The caller gets copies; changing them does not touch the month's data.
  const Missions& all = *month_->totalDailyMissions;
  return {all.begin(), all.begin() + VisibleCount()};
}

// Null when there is no month or its task is blank. Otherwise it points into the month's data,
// where a renewal overwrites the task in place.
const ZidezadePassMissionInstance* ZidezadePassEventMissionsModel::MonthlyMission() const {
  return month_ && month_->monthlyMission.isMonthlyMission ? &month_->monthlyMission : nullptr;
}

bool ZidezadePassEventMissionsModel::HasFulfilledMissions() const {
  // The daily toggle covers the monthly task as well.
  if (!AreDailyMissionsEnabled()) return false;
  const ZidezadePassMissionInstance* monthly = MonthlyMission();
  return std::ranges::any_of(VisibleDailyMissions(), &ZidezadePassMissionInstance::isCompleted) ||
         (monthly && monthly->isCompleted);
}

TimeSpan ZidezadePassEventMissionsModel::TimeLeft() const {
  return reset_ ? reset_->TimeLeft() : TimeSpan{};
}

void ZidezadePassEventMissionsModel::SetFirstDailyMissionAsComplete() {
  const bool hasAny = month_ && month_->totalDailyMissions && !month_->totalDailyMissions->empty();
  if (hasAny) Fulfil(month_->totalDailyMissions->front());
}

void ZidezadePassEventMissionsModel::SetFirstMonthlyMissionAsComplete() {
  if (MonthlyMission()) Fulfil(month_->monthlyMission);
}

void ZidezadePassEventMissionsModel::ResetDailyMissionsTimer() {
  if (reset_) reset_->ForceExpireTimer();
}

void ZidezadePassEventMissionsModel::Fulfil(ZidezadePassMissionInstance& mission) {
  // Advances by what is left: at 7 of 10, by 3. The events below are raised even if the task was
  // already complete.
  if (!mission.isCompleted) mission.Advance(mission.requirement - mission.progress);
  OnMissionsProgress.Raise();
  OnMissionsUpdated.Raise();
}

// What he can make is known on the main board only: on an event's board the new day waits for it.
void ZidezadePassEventMissionsModel::RenewDailyMissions() {
  // Cleared first, so that on an event's board the list stays absent, which is the sign the board
  // change handler looks for.
  month_->totalDailyMissions.reset();
  if (!activeBoard_.IsAlt()) {
    month_->totalDailyMissions =
        MakeDailyMissions(balance_->dailyMissions, orderItems_.ItemsOfToday(), random_);
  }
  // Raised even without a new list, since the old tasks are gone either way.
  OnMissionsUpdated.Raise();
}

void ZidezadePassEventMissionsModel::RenewMonthlyMission() {
  const auto& all = balance_->monthlyMissions;
  if (all.empty()) {
    // A blank task has its flag unset, so MonthlyMission returns null and tracking passes it over.
    month_->monthlyMission = {};
    LogError("The Almanac has no task for the month.");
    return;
  }
  // The stored index may lie beyond a list that has become shorter: index 5 with 3 entries picks
  // the last one, index 2.
  const int index = std::clamp(month_->monthlyMissionIndex, 0, static_cast<int>(all.size()) - 1);
  month_->monthlyMission = MakeMonthlyMission(all[index]);
}

// It runs for every item, order and coin.
template <class IsMeant>
void ZidezadePassEventMissionsModel::Track(SpecialTaskType task, int steps, IsMeant isMeant) {
  if (!IsTracking()) return;
  bool hasMoved = false;
  // Walks the visible window alone and changes the tasks in place. One event may move several
  // tasks, repeats included.
  for (int i = 0; i < VisibleCount(); ++i) {
    ZidezadePassMissionInstance& mission = (*month_->totalDailyMissions)[i];
    // Premium tasks stand still without the premium pass, even when they are visible.
    if (!isMeant(mission) || (mission.isPremiumMission && !HasPremium())) continue;
    mission.Advance(steps);
    hasMoved = true;
    Notify(task, mission);
  }
  // Listeners are told once after the whole pass, not once for each task, and not at all if
  // nothing matched.
  if (!hasMoved) return;
  OnMissionsProgress.Raise();
  OnMissionsUpdated.Raise();
}

void ZidezadePassEventMissionsModel::TrackCurrency(ZidezadePassMissionType type,
                                                   TransactionType transaction, int amount) {
  const SpecialTaskType task = type == MissionType::HardCurrency
                                   ? SpecialTaskType::HardCurrencyTransaction
                                   : SpecialTaskType::SoftCurrencyTransaction;
  Track(task, amount, [&](const ZidezadePassMissionInstance& mission) {
    // Both must match: earning hard currency does not move a task that asks to spend it.
    return mission.missionType == type && mission.transactionType == transaction;
  });
}

void ZidezadePassEventMissionsModel::TrackMerge() {
  if (!IsTracking() || !MonthlyMission()) return;
  // One step for a successful merge, whatever was merged.
  month_->monthlyMission.Advance(1);
  Notify(SpecialTaskType::MergeAnyItems, month_->monthlyMission);
  OnMissionsProgress.Raise();
}

void ZidezadePassEventMissionsModel::Notify(SpecialTaskType task,
                                            const ZidezadePassMissionInstance& mission) {
  // For a requirement of 10, progress 10 sends the completion card and 7 sends the progress card.
  // Beyond the requirement nothing is sent.
  if (mission.progress == mission.requirement) {
    sideCards_.SendCompleteNotification(EventType::ZidezadePass, task, mission.spriteId);
  } else if (mission.progress < mission.requirement) {
    sideCards_.SendInProgressNotification(EventType::ZidezadePass, task,
                                          {.actualPointInReward = mission.progress,
                                           .totalPointInReward = mission.requirement,
                                           .reward = mission.spriteId});
  }
}

// Takes finished tasks from the visible window and returns them as copies, leaving the rewards to
// the caller. Tasks that move up into the window as a result are not looked at until the next
// call.
ZidezadePassEventMissionsModel::Missions ZidezadePassEventMissionsModel::CompleteReadyMissions() {
  if (!AreDailyMissionsEnabled()) return {};
  const auto isReady = [](const ZidezadePassMissionInstance& mission) {
    // Asks for progress as well, so a task marked complete without a single step is not handed
    // out.
    return mission.progress > 0 && mission.isCompleted;
  };
  Missions ready;
  for (const ZidezadePassMissionInstance& mission : VisibleDailyMissions()) {
    if (isReady(mission)) ready.push_back(mission);
  }
  // Erasing is a pass of its own, after the collecting. Each task is found by its value, and since
  // it was copied from this very list, the search finds a match; among equal repeats it does not
  // matter which one goes.
  for (const ZidezadePassMissionInstance& mission : ready) {
    Missions& all = *month_->totalDailyMissions;
    all.erase(std::ranges::find(all, mission));
  }
  if (MonthlyMission() && isReady(*MonthlyMission())) {
    // Copied before the renewal below overwrites the same slot.
    ready.push_back(*MonthlyMission());
    const int last = static_cast<int>(balance_->monthlyMissions.size()) - 1;
    // Moves on to the next entry and stays at the last: with 3 entries, index 2 gives min(3, 2) =
    // 2, so that task comes again. With an empty list last is -1, and the outer max brings the
    // index back to 0.
    month_->monthlyMissionIndex = std::max(0, std::min(month_->monthlyMissionIndex + 1, last));
    RenewMonthlyMission();
  }
  if (!ready.empty()) OnMissionsUpdated.Raise();
  return ready;
}
