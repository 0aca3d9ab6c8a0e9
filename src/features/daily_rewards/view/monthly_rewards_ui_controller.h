#pragma once

#include "base/coroutine_runner.h"
#include "features/daily_rewards/daily_rewards_model.h"

class IBoardItemSettingsProvider;
class IItemDiscoveryTracker;
class MonthlyDaysUIView;
class MultipleEarnedItemController;
struct DailyRewardsDatabase;

// The bar of the month. Its luggage is seen from afar; an animal is met, never announced.
class MonthlyRewardsUIController {
 public:
  MonthlyRewardsUIController(DailyRewardsModel& model, const DailyRewardsDatabase& looks,
                             const IBoardItemSettingsProvider& catalog,
                             const IItemDiscoveryTracker& discovery,
                             MultipleEarnedItemController& earnedItems, ICoroutineRunner& runner);

  void Initialize();  // luggage is shown also when the screen was closed before it came
  void SetView(MonthlyDaysUIView& view) { view_ = view; }
  void Enable();
  void Disable() { subscriptions_.Cancel(); }
  bool IsCelebrating() const { return celebration_.IsRunning(); }

 private:
  void SyncView();
  bool IsSecret(const DailyRewardSettings& milestone) const;
  static Routine Celebrate(MonthlyRewardsUIController& self, DailyRewardSettings milestone);

  DailyRewardsModel& model_;
  const DailyRewardsDatabase& looks_;
  const IBoardItemSettingsProvider& catalog_;
  const IItemDiscoveryTracker& discovery_;
  MultipleEarnedItemController& earnedItems_;
  Ref<MonthlyDaysUIView> view_;
  UniqueCoroutine celebration_;
  Subscription milestones_;
  Subscriptions subscriptions_;
};
