/*
 * Keeps the bar of the month in step with the model and celebrates milestones. Initialize listens
 * for reached milestones for as long as the controller lives, while Enable and Disable bracket the
 * updates of the visible bar. A celebration first animates its mark, if that can be seen, and then
 * shows the rewards. The main controller asks IsCelebrating before it ends its turn.
 */
#include "features/daily_rewards/view/monthly_rewards_ui_controller.h"

#include <algorithm>

#include "board/discovery/item_discovery_tracker.h"
#include "catalog/board_item_settings_provider.h"
#include "features/daily_rewards/view/daily_rewards_database.h"
#include "features/daily_rewards/view/monthly_days_ui_view.h"
#include "hud/view/feedback/multiple_earned_item.h"

MonthlyRewardsUIController::MonthlyRewardsUIController(DailyRewardsModel& model,
                                                       const DailyRewardsDatabase& looks,
                                                       const IBoardItemSettingsProvider& catalog,
                                                       const IItemDiscoveryTracker& discovery,
                                                       MultipleEarnedItemController& earnedItems,
                                                       ICoroutineRunner& runner)
    : model_(model),
      looks_(looks),
      catalog_(catalog),
      discovery_(discovery),
      earnedItems_(earnedItems),
      celebration_(runner) {}

void MonthlyRewardsUIController::Initialize() {
  milestones_ =
      model_.OnMonthlyRewardsCollected.Subscribe([this](const DailyRewardSettings& milestone) {
        // Celebrate takes the milestone by value, since the coroutine goes on after this event has
        // returned and must not hold its reference.
        celebration_.Start(Celebrate(*this, milestone));
      });
}

void MonthlyRewardsUIController::Enable() {
  // Drops what an earlier Enable left behind, or SyncView would run twice for one event.
  subscriptions_ = {};
  subscriptions_ += model_.OnUpdate.Subscribe([this] { SyncView(); });
  subscriptions_ += model_.OnWeeklyRewardsAnimationFinished.Subscribe([this] { SyncView(); });
  SyncView();
}

void MonthlyRewardsUIController::SyncView() {
  const std::vector<DailyRewardSettings> month = model_.MonthlyRewards();
  const auto& marks = view_->Marks(static_cast<int>(month.size()));
  const auto lastDay = static_cast<float>(model_.LastMonthlyDay());
  for (size_t i = 0; i < month.size(); ++i) {
    const int day = month[i].day;
    // Looks go by place and not by day: the third milestone uses id 2, on whatever day it falls.
    const MonthlyRewardsDatabaseEntry& look = looks_.GetMonthlyEntry(static_cast<int>(i));
    marks[i]->SetHorizontalPosition(static_cast<float>(day) / lastDay, view_->TotalRectSize());
    if (model_.GetMonthlyRewardState(day) == MonthlyRewardState::Collected) {
      marks[i]->ChangeState<MonthlyDayElementCollectedState>().SetupItemIcon(look.iconUpper,
                                                                             look.iconLower);
      continue;
    }
    auto& mark = marks[i]->ChangeState<MonthlyDayElementLockedState>();
    mark.SetupItemIcon(look.iconUpper, look.iconLower);
    mark.SetDay(day);
    mark.SetSecret(IsSecret(month[i]));
  }
  view_->SetProgress(model_.TotalDays(), model_.LastMonthlyDay());
}

// The last of each family is an animal.
bool MonthlyRewardsUIController::IsSecret(const DailyRewardSettings& milestone) const {
  // One reward is enough: an item not yet discovered that the catalog knows and that cannot be
  // merged. Rewards without an item never make a secret.
  return std::ranges::any_of(milestone.rewards, [this](const GenericRewardSettings& reward) {
    if (!reward.itemReward || discovery_.HasItemBeenUnlocked(reward.itemReward->id)) return false;
    const ItemRecord item = catalog_.Find(reward.itemReward->id);
    return item && !item->mergeable;
  });
}

Routine MonthlyRewardsUIController::Celebrate(MonthlyRewardsUIController& self,
                                              DailyRewardSettings milestone) {
  const std::vector<DailyRewardSettings> month = self.model_.MonthlyRewards();
  // The place in the month is also the index of the mark, because SyncView fills them in the same
  // order.
  const auto reached = std::ranges::find(month, milestone.day, &DailyRewardSettings::day);
  // On a closed screen the animation is skipped, but the rewards are still shown.
  if (reached != month.end() && self.view_ && self.view_->GetObject().IsActiveInHierarchy()) {
    const auto& marks = self.view_->Marks(static_cast<int>(month.size()));
    co_await marks[reached - month.begin()]->AnimateCollectTransition();
  }
  bool isSeen = false;
  // Listens before Enable, so that a signal sent during that call is not missed.
  const Subscription earned =
      self.earnedItems_.OnRewardsEarned.Subscribe([&isSeen] { isSeen = true; });
  self.earnedItems_.Enable(milestone.rewards, RewardType::Daily);
  // Keeps the coroutine running, and with it IsCelebrating, until the rewards have been seen.
  co_await Until([&isSeen] { return isSeen; });
}
