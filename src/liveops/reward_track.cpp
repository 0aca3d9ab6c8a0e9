/*
 * Runs a ladder of rewards that points unlock step by step. OnSetup copies the steps into the
 * save, sorts them by goal and wraps each in a ClaimableRewardModel. From Start on, each gain of
 * points goes through EvaluatePoints, which unlocks steps, and EvaluateCompleted, which may finish
 * the track. Paying is separate: unlocked steps wait until one of the grant methods claims them.
 * `nextLockedReward_` marks the border between reached and unreached steps, and the interval
 * numbers are derived from it.
 */
#include "liveops/reward_track.h"

#include <fmt/format.h>

#include <algorithm>

#include "economy/rewards/reward_manager.h"
#include "liveops/kind_rows.h"

AnalyticsParameters EndedTrackParameters(int size, const LiveOpsScheduleModel& schedule) {
  AnalyticsParameters parameters;
  parameters.Add("total_track_size", fmt::to_string(size));
  parameters.Add("time_after_start",
                 fmt::to_string(schedule.GetTimeSince(schedule.StartDate()).TotalSeconds()));
  parameters.Add("time_remaining", fmt::to_string(schedule.TimeToEnd().TotalSeconds()));
  return parameters;
}

void ClaimableRewardModel::UnlockReward() {
  if (data_.unlocked) {
    return LogLiveOpsFault("Trying to unlock a reward with id {} that has already been unlocked",
                           data_.rewardId);
  }
  if (data_.claimed) {
    return LogLiveOpsFault("Trying to unlock a reward with id {} that has already been claimed",
                           data_.rewardId);
  }
  data_.unlocked = true;
  OnUnlock.Raise();
}

void ClaimableRewardModel::ClaimReward(bool silent) {
  if (!data_.unlocked) {
    return LogLiveOpsFault("Trying to claim a reward with id {} that hasn't been unlocked yet",
                           data_.rewardId);
  }
  if (data_.claimed) {
    return LogLiveOpsFault("Trying to claim a reward with id {} that has been already claimed",
                           data_.rewardId);
  }
  // Set before the grant, so that whoever reacts to the grant already sees the step as claimed and
  // cannot claim it again.
  data_.claimed = true;
  rewards_.GrantRewards(data_.rewards, silent, type_, source_);
  OnClaimed.Raise();
}

LiveOpsSimpleRewardTrackProgressionModel::LiveOpsSimpleRewardTrackProgressionModel(
    const LiveOpsSimpleRewardTrackProgressionSettings& settings,
    LiveOpsSimpleRewardTrackProgressionData& data, const LiveOpsScheduleModel& schedule,
    LiveOpsPointsWalletModel& points, IRewardManagerModel& rewardManager)
    : LiveOpsRewardTrackProgressionModel(data),
      settings_(settings),
      data_(data),
      schedule_(schedule),
      points_(points),
      rewardManager_(rewardManager) {}

int LiveOpsSimpleRewardTrackProgressionModel::TotalPointsRequired() const {
  // The last step has the highest goal because OnSetup sorts the ladder.
  return rewards_.empty() ? 0 : rewards_.back()->PointsGoal();
}

int LiveOpsSimpleRewardTrackProgressionModel::PreviousGoal() const {
  // Below 1 means either the first step, which starts from 0, or -1 for no step left.
  return nextLockedReward_ < 1 ? 0 : rewards_[nextLockedReward_ - 1]->PointsGoal();
}

int LiveOpsSimpleRewardTrackProgressionModel::CurrentIntervalPoints() const {
  // With goals 100, 200 and 300 and 250 points, the next step is 300 and the previous goal 200, so
  // this gives 50. Once all steps are reached it gives the full points instead.
  return NextReward() ? std::max(0, CurrentPoints() - PreviousGoal()) : CurrentPoints();
}

int LiveOpsSimpleRewardTrackProgressionModel::CurrentIntervalGoalPoints() const {
  const IClaimableRewardModel* next = NextReward();
  // Two steps may share a goal, which would make the interval 0. It is kept at 1 or more so that
  // it can serve as a divisor.
  return next ? std::max(1, next->PointsGoal() - PreviousGoal()) : -1;
}

std::vector<Ref<IClaimableRewardModel>> LiveOpsSimpleRewardTrackProgressionModel::Rewards() const {
  std::vector<Ref<IClaimableRewardModel>> all;
  for (const auto& reward : rewards_) all.push_back(reward.get());
  return all;
}

std::vector<Ref<IClaimableRewardModel>> LiveOpsSimpleRewardTrackProgressionModel::UnclaimedRewards()
    const {
  auto waiting = Rewards();
  // Erasing keeps the order, so the front is the waiting step with the lowest goal.
  // GrantNextPendingReward relies on that.
  std::erase_if(waiting, [](const auto& each) { return !each->Unlocked() || each->Claimed(); });
  return waiting;
}

IClaimableRewardModel* LiveOpsSimpleRewardTrackProgressionModel::NextReward() const {
  // No step left has two forms: -1 when OnSetup finds all unlocked in the save, and
  // `rewards_.size()` when EvaluatePoints has just unlocked the last one.
  const bool isLeft = nextLockedReward_ >= 0 && nextLockedReward_ < std::ssize(rewards_);
  return isLeft ? rewards_[nextLockedReward_].get() : nullptr;
}

IClaimableRewardModel* LiveOpsSimpleRewardTrackProgressionModel::FinalReward() const {
  return rewards_.empty() ? nullptr : rewards_.back().get();
}

bool LiveOpsSimpleRewardTrackProgressionModel::HasUnclaimedRewards() const {
  return std::ranges::any_of(rewards_,
                             [](const auto& each) { return each->Unlocked() && !each->Claimed(); });
}

bool LiveOpsSimpleRewardTrackProgressionModel::AllRewardsClaimed() const {
  return std::ranges::all_of(rewards_,
                             [](const auto& each) { return each->Unlocked() && each->Claimed(); });
}

void LiveOpsSimpleRewardTrackProgressionModel::OnSetup() {
  // Only a new event takes its steps from the settings. A saved ladder is kept, even if the
  // settings have changed since. The sort is stable, so steps with equal goals stay in the order
  // of the settings.
  if (data_.rewards.empty()) {
    for (const auto& step : settings_.rewards)
      data_.rewards.push_back(ClaimableRewardData::Of(step));
    std::ranges::stable_sort(data_.rewards, {}, &ClaimableRewardData::pointsGoal);
  }
  if (data_.rewards.empty()) throw InvalidOperationError("the event has no rewards");

  rewards_.clear();
  for (ClaimableRewardData& step : data_.rewards) {
    // Each model refers to its element of `data_.rewards`, so that vector must not grow or be
    // replaced while the models live.
    rewards_.push_back(std::make_unique<ClaimableRewardModel>(step, rewardManager_));
  }
  const auto next = std::ranges::find(data_.rewards, false, &ClaimableRewardData::unlocked);
  nextLockedReward_ =
      next == data_.rewards.end() ? -1 : static_cast<int>(next - data_.rewards.begin());
  // Points may have come in before the setup. Steps can therefore unlock, and the track can
  // complete, right here, so listeners have to subscribe before it.
  EvaluatePoints();
  EvaluateCompleted();
}

void LiveOpsSimpleRewardTrackProgressionModel::EvaluatePoints() {
  // Points beyond the last goal are cut off: 350 on a ladder that ends at 300 count as 300.
  data_.currentPoints = std::min(points_.Current(), TotalPointsRequired());
  OnPointsUpdated.Raise();
  // One gain can pass several goals, and each step raises its own event. A step with goal 0
  // unlocks even without points.
  while (IClaimableRewardModel* next = NextReward()) {
    if (CurrentPoints() < next->PointsGoal()) break;
    next->UnlockReward();
    // Moved on before the event, so its listeners already see the following step as the next one.
    ++nextLockedReward_;
    OnRewardsStateChanged.Raise();
  }
}

void LiveOpsSimpleRewardTrackProgressionModel::EvaluateCompleted() {
  if (!settings_.AutoCompleteEnabled() || HasRemainingRewards()) return;
  // Stops listening first, so that later gains no longer reach a completed track.
  Stop();
  Complete();
}

void LiveOpsSimpleRewardTrackProgressionModel::Start() {
  const auto handle = [this](int points, SourcePosition from) { HandlePointsEarned(points, from); };
  earnings_ += points_.OnEarn.Subscribe(handle);
  earnings_ += points_.OnEarnSilent.Subscribe(handle);
}

void LiveOpsSimpleRewardTrackProgressionModel::HandlePointsEarned(int points, SourcePosition from) {
  // Listeners of OnPointsEarned find steps and completion up to date. They are told the whole
  // gain, even the part beyond the last goal.
  EvaluatePoints();
  EvaluateCompleted();
  OnPointsEarned.Raise(from, points);
}

void LiveOpsSimpleRewardTrackProgressionModel::GrantPendingRewards() {
  // An event that is closed down has not listened to its last points.
  if (CurrentPoints() < std::min(points_.Current(), TotalPointsRequired())) EvaluatePoints();
  LiveOpsRewards paid;
  // Asked before the loop, since claiming makes it false. An empty `paid` would not tell, because
  // a step may hold no rewards.
  const bool isAnyPaid = HasUnclaimedRewards();
  for (const auto& step : rewards_) {
    if (!step->Unlocked() || step->Claimed()) continue;
    step->ClaimReward(false);
    paid.insert(paid.end(), step->Rewards().begin(), step->Rewards().end());
  }
  if (!isAnyPaid) return;
  OnRewardsCollected.Raise(std::move(paid));
  OnRewardsStateChanged.Raise();
}

const IClaimableRewardModel* LiveOpsSimpleRewardTrackProgressionModel::GrantNextPendingReward() {
  // The returned step belongs to the track and lasts until the next setup.
  const auto waiting = UnclaimedRewards();
  if (waiting.empty()) return nullptr;
  waiting.front()->ClaimReward(false);
  OnRewardsCollected.Raise(waiting.front()->Rewards());
  OnRewardsStateChanged.Raise();
  return waiting.front().Get();
}

void LiveOpsSimpleRewardTrackProgressionModel::ForceComplete() {
  if (IsCompleted()) return;
  // Takes in the latest points before the track stops listening. Steps still locked after that do
  // not hinder completion.
  EvaluatePoints();
  Stop();
  Complete();
}

AnalyticsParameters LiveOpsSimpleRewardTrackProgressionModel::GetLiveOpsEndedAnalyticsParams()
    const {
  AnalyticsParameters parameters =
      EndedTrackParameters(static_cast<int>(rewards_.size()), schedule_);
  parameters.Add("total_points_required", fmt::to_string(TotalPointsRequired()));
  parameters.Add("points_reached", fmt::to_string(CurrentPoints()));
  parameters.Add("milestone_reached", fmt::to_string(nextLockedReward_ - 1));
  parameters.Add("has_completed", IsCompleted() ? "True" : "False");
  return parameters;
}
