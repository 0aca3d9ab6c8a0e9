/*
 * Keeps the player's daily presents on a weekly track, which a missed day breaks, and a monthly
 * one, which goes on after a gap. Initialize waits for the feature to be unlocked, then applies
 * the settings and queues the screen if a present is due. Collecting writes the progress, pays
 * both tracks and announces the weekly present; the monthly one is announced when the screen
 * reports the end of its animation. A reset goes through BeginDay, which starts finished or broken
 * tracks anew.
 */
#include "features/daily_rewards/daily_rewards_model.h"

#include <algorithm>
#include <utility>

#include "economy/rewards/reward_manager.h"
#include "economy/unlocks/feature_unlocks.h"
#include "toolkit/clocks.h"
#include "toolkit/saved_moments.h"
#include "ui/priority_trigger_manager.h"

namespace {

const DailyRewardSettings* FindMorning(const std::vector<DailyRewardSettings>& track, int day) {
  const auto found = std::ranges::find(track, day, &DailyRewardSettings::day);
  return found == track.end() ? nullptr : &*found;
}

// Lays what was taken over the current track, matched by day: if day 2 was taken before its reward
// changed, it keeps the old one. A taken day that the track no longer has is left out.
std::vector<DailyRewardSettings> AsTaken(std::vector<DailyRewardSettings> track,
                                         const DailyRewardsData::Taken& taken) {
  for (DailyRewardSettings& morning : track) {
    const auto found = std::ranges::find_if(
        taken, [&](const auto& each) { return each && each->day == morning.day; });
    if (found != taken.end()) morning = **found;
  }
  return track;
}

}  // namespace

DailyRewardsModel::DailyRewardsModel(DailyRewardsData& data, ICoroutineRunner& runner,
                                     const ISettings<DailyRewardsCatalogSettings>& settings,
                                     const IDateTimeProvider& clock, IRewardManagerModel& rewards,
                                     IPriorityTriggerManager& popups, IFeatureUnlockModel& unlocks)
    : data_(data),
      settings_(settings),
      clock_(clock),
      rewards_(rewards),
      popups_(popups),
      unlocks_(unlocks),
      reset_(runner, clock, data.resetTypeData) {}

void DailyRewardsModel::Initialize() {
  subscriptions_ += trigger_.OnTriggered.Subscribe([this](PriorityTurn turn) {
    turn_ = std::move(turn);
    OnEnable.Raise();
  });
  subscriptions_ += reset_.OnResetTimeReached.Subscribe([this] { BeginDay(); });
  if (unlocks_.IsDailyRewardsEnabled()) return Enable();
  unlock_ = unlocks_.OnFeatureUnlockChanged.Subscribe([this] {
    if (!unlocks_.IsDailyRewardsEnabled()) return;
    // Cancelled first, so Enable can't run twice and double its subscription.
    unlock_.Cancel();
    Enable();
  });
}

void DailyRewardsModel::Enable() {
  const auto update = [this] {
    reset_.UpdateResetTypes(settings_->resetSettings);
    BeginTracksAnew();
    OnUpdate.Raise();
  };
  subscriptions_ += settings_.OnUpdate.Subscribe(update);
  update();
  if (CanCollectWeeklyReward()) ForceShow();
}

void DailyRewardsModel::ForceShow() { popups_.RegisterTrigger(trigger_); }

void DailyRewardsModel::ForceReset() {
  reset_.ForceUpdateResetTime();
  // A present taken today at 10:00 now counts as yesterday's, so today's date is free again and
  // the sequence goes on.
  if (data_.lastCollectedTime != DateTime()) {
    data_.lastCollectedTime = data_.lastCollectedTime - TimeSpan::FromDays(1);
  }
  BeginDay();
}

// When the clock was ahead and is right again, what it gave too early counts as today's.
void DailyRewardsModel::BeginDay() {
  const DateTime last = TrustedStart(data_.lastCollectedTime, clock_.Now());
  // Compared before the next line overwrites the old moment. An unchanged moment means a new day
  // with nothing taken.
  data_.hasCollectedRewards = last != data_.lastCollectedTime;
  data_.lastCollectedTime = last;
  BeginTracksAnew();
  OnUpdate.Raise();
}

// A journey may end a period early: still a date has one present.
bool DailyRewardsModel::IsDateUsed() const {
  const DateTime last = data_.lastCollectedTime.Date();
  return last > clock_.Today() ||
         (last == clock_.Today() && reset_.Type() == ResetType::MidnightReset);
}

// He has until the date on which the present after the next one comes.
bool DailyRewardsModel::IsDayMissed() const {
  constexpr TimeSpan kDay = TimeSpan::FromDays(1);
  const auto [type, seconds] = settings_->resetSettings;
  const double pause = type == ResetType::MidnightReset ? 0 : seconds;
  // Counts from the last present to the end of today. With a midnight reset, Monday 10:00 gives 38
  // hours on Tuesday, within the 48 allowed, and 62 on Wednesday, which is missed. A pause of 36
  // hours raises the limit to 72.
  const TimeSpan untilMidnight = clock_.Today() + kDay - data_.lastCollectedTime;
  return untilMidnight.TotalSeconds() > 2 * std::max(pause, kDay.TotalSeconds());
}

void DailyRewardsModel::BeginTracksAnew() {
  // A finished week stays as it is until the next day opens. Empty settings must stop here too:
  // their last monthly day is 0, which would wipe the month.
  if (data_.hasCollectedRewards || settings_->IsEmpty()) return;
  if (IsDayMissed() || data_.daysInSequence >= std::ssize(settings_->weeklyRewardSettings)) {
    data_.daysInSequence = 0;
    data_.collectedWeeklyRewards.clear();
  }
  if (data_.totalDays >= LastMonthlyDay()) {
    data_.totalDays = 0;
    data_.collectedMonthlyRewards.clear();
  }
}

bool DailyRewardsModel::CollectWeeklyReward() {
  if (!CanCollectWeeklyReward()) return false;
  const auto settings = settings_.Value();
  // With 2 days in sequence and 9 in all, this looks for day 3 of the week and day 10 of the
  // month. No monthly entry is normal; no weekly one ends the call with nothing changed.
  const DailyRewardSettings* today =
      FindMorning(settings->weeklyRewardSettings, data_.daysInSequence + 1);
  if (!today) return false;
  const DailyRewardSettings* milestone =
      FindMorning(settings->monthlyRewardSettings, data_.totalDays + 1);

  // Progress is written before paying, so whatever runs during the payment or the event finds the
  // present taken, and a second call returns false.
  ++data_.daysInSequence;
  ++data_.totalDays;
  data_.lastCollectedTime = clock_.Now();
  data_.hasCollectedRewards = true;
  data_.collectedWeeklyRewards.emplace_back(*today);
  if (milestone) data_.collectedMonthlyRewards.emplace_back(*milestone);

  Grant(*today);
  if (milestone) Grant(*milestone);
  if (milestone) pendingMonthlyRewards_ = *milestone;
  OnWeeklyRewardsCollected.Raise(*today);
  return true;
}

void DailyRewardsModel::Grant(const DailyRewardSettings& morning) {
  rewards_.GrantRewards(morning.rewards, false, RewardType::Daily, RewardSource::DailyRewards);
}

void DailyRewardsModel::HandleWeeklyRewardsAnimationFinished() {
  OnWeeklyRewardsAnimationFinished.Raise();
  // Already paid when collected. The exchange empties it first, so a repeated call announces
  // nothing.
  const auto milestone = std::exchange(pendingMonthlyRewards_, std::nullopt);
  if (milestone) OnMonthlyRewardsCollected.Raise(*milestone);
}

int DailyRewardsModel::LastMonthlyDay() const {
  const auto settings = settings_.Value();
  // Takes the last entry, so the list has to be sorted by day.
  return settings->IsEmpty() ? 0 : settings->monthlyRewardSettings.back().day;
}

std::vector<DailyRewardSettings> DailyRewardsModel::WeeklyRewards() const {
  return AsTaken(settings_->weeklyRewardSettings, data_.collectedWeeklyRewards);
}

std::vector<DailyRewardSettings> DailyRewardsModel::MonthlyRewards() const {
  return AsTaken(settings_->monthlyRewardSettings, data_.collectedMonthlyRewards);
}

WeeklyRewardState DailyRewardsModel::GetWeeklyRewardState(int day) const {
  // With 2 taken and today's open, day 3 is available and day 4 locked; once 3 is taken, 4 stays
  // locked until the next day.
  if (day == data_.daysInSequence + 1 && CanCollectWeeklyReward()) {
    return WeeklyRewardState::Available;
  }
  return day > data_.daysInSequence ? WeeklyRewardState::Locked : WeeklyRewardState::Collected;
}

MonthlyRewardState DailyRewardsModel::GetMonthlyRewardState(int day) const {
  return data_.totalDays >= day ? MonthlyRewardState::Collected : MonthlyRewardState::Locked;
}
