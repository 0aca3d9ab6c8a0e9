#pragma once

#include <optional>
#include <span>
#include <vector>

#include "config/settings.h"
#include "economy/resets/reset_type_container.h"
#include "features/daily_rewards/daily_rewards_data.h"
#include "ui/priority_trigger.h"

class IFeatureUnlockModel;
class IPriorityTriggerManager;
class IRewardManagerModel;

enum class WeeklyRewardState { Locked, Available, Collected };
enum class MonthlyRewardState { Locked, Collected };

// A present each morning, and luggage after some of them. A week begins anew when it is over or a
// day was missed; the month counts all mornings.
class DailyRewardsModel {
 public:
  DailyRewardsModel(DailyRewardsData& data, ICoroutineRunner& runner,
                    const ISettings<DailyRewardsCatalogSettings>& settings,
                    const IDateTimeProvider& clock, IRewardManagerModel& rewards,
                    IPriorityTriggerManager& popups, IFeatureUnlockModel& unlocks);

  void Initialize();

  // The tracks: what was taken as it was taken, all else as it is set now.
  std::vector<DailyRewardSettings> WeeklyRewards() const;
  std::vector<DailyRewardSettings> MonthlyRewards() const;
  WeeklyRewardState GetWeeklyRewardState(int day) const;
  MonthlyRewardState GetMonthlyRewardState(int day) const;
  int TotalDays() const { return data_.totalDays; }
  int LastMonthlyDay() const;

  bool CanCollectWeeklyReward() const {
    return !data_.hasCollectedRewards && !IsDateUsed() && !settings_->IsEmpty();
  }
  bool CollectWeeklyReward();  // today's, and the month's that is due with it

  void HandleWeeklyRewardsAnimationFinished();  // by the screen: now the month has its moment
  void HandleClose() { turn_ = {}; }

  void ForceReset();  // the next morning, for developers
  void ForceShow();

  Event<> OnEnable;  // the screen has its turn
  Event<> OnUpdate;  // a new day, or other tracks
  Event<DailyRewardSettings> OnWeeklyRewardsCollected;
  Event<> OnWeeklyRewardsAnimationFinished;
  Event<DailyRewardSettings> OnMonthlyRewardsCollected;  // after that

 private:
  void Enable();
  void BeginDay();
  void BeginTracksAnew();
  bool IsDateUsed() const;
  bool IsDayMissed() const;
  void Grant(const DailyRewardSettings& morning);

  DailyRewardsData& data_;
  const ISettings<DailyRewardsCatalogSettings>& settings_;
  const IDateTimeProvider& clock_;
  IRewardManagerModel& rewards_;
  IPriorityTriggerManager& popups_;
  IFeatureUnlockModel& unlocks_;
  PriorityTrigger trigger_{PriorityTriggerType::DailyRewards};
  PriorityTurn turn_;
  std::optional<DailyRewardSettings> pendingMonthlyRewards_;  // paid, and not shown yet
  ResetTypeContainer reset_;
  Subscription unlock_;
  Subscriptions subscriptions_;
};
