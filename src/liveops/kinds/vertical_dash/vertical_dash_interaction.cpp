/*
 * Links an event's reward track to its window, its notification and its badge. The notification
 * and the badge listen to the track's signals but keep no copy of its state, which is read afresh
 * each time. The track is ended from here once its rewards have been shown.
 */
#include "liveops/kinds/vertical_dash/vertical_dash_interaction.h"

void LiveOpsVerticalDashInteractionModel::HandleAllRewardsShown() {
  // A completed track can still hold rewards that wait to be paid, and it must not end before they
  // are.
  if (track_.IsCompleted() && !track_.HasUnclaimedRewards()) track_.EndTrack();
}

void LiveOpsPointsProgressionNotificationEvaluator::Enable() {
  const auto evaluate = [this] { SetNotificationActive(track_.HasUnclaimedRewards()); };
  changes_ = track_.OnRewardsStateChanged.Subscribe(evaluate);
  // Run once by hand, since a reward may be waiting before the first signal comes.
  evaluate();
}

LiveOpsPointsProgressionBadgeModel::LiveOpsPointsProgressionBadgeModel(
    const LiveOpsScheduleModel& schedule, const LiveOpsDateNotifierModel& dates,
    ILiveOpsNotificationEvaluator& evaluator, const LiveOpsVerticalDashInteractionModel& event)
    : ILiveOpsPointsProgressionBadgeModel(schedule, dates, evaluator), event_(event) {
  const auto tell = [this] { OnProgressUpdated.Raise(); };
  progress_ += event.Track().OnPointsUpdated.Subscribe(tell);
  progress_ += event.Track().OnRewardsStateChanged.Subscribe(tell);
}

int LiveOpsPointsProgressionBadgeModel::PointsRequired() const {
  const IClaimableRewardModel* next = event_.Track().NextReward();
  // When no reward is next, the total stands in, so the badge still has a goal to show.
  return next ? next->PointsGoal() : event_.Track().TotalPointsRequired();
}

std::vector<GenericRewardSettings> LiveOpsPointsProgressionBadgeModel::NextRewards() const {
  const IClaimableRewardModel* next = event_.Track().NextReward();
  return next ? next->Rewards() : std::vector<GenericRewardSettings>();
}

void LiveOpsPointsProgressionBadgeModel::SetActive(bool isActive) {
  ILiveOpsPointsProgressionBadgeModel::SetActive(isActive &&
                                                 Status() == LiveOpsInstanceStatus::InProgress);
}
