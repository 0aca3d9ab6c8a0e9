/*
 * Reacts to the reward track: earned points pay what was reached and send a progress card, and
 * completion pays the rest and ends the track.
 */
#include "liveops/kinds/merge_event/merge_event_interaction.h"

#include "hud/side_notification_model.h"
#include "liveops/kinds/merge_event/merge_event_visuals.h"

void LiveOpsMergeEventInteractionModel::OnStart() {
  subscriptions_ += track_.OnPointsEarned.Subscribe(
      [this](SourcePosition from, int points) { HandlePointsEarned(from, points); });
  subscriptions_ +=
      track_.OnProgressionCompleted.Subscribe([this] { HandleProgressionCompleted(); });
}

void LiveOpsMergeEventInteractionModel::HandlePointsEarned(SourcePosition from, int points) {
  // Paid before the next reward is asked for, so that the card follows the payment.
  if (track_.HasUnclaimedRewards()) track_.GrantPendingRewards();
  const IClaimableRewardModel* next = track_.NextReward();
  // With no step left there is no goal to show, so neither card nor update is sent.
  if (!next) return;
  const int current = track_.CurrentPoints();
  // With 40 current points and 10 earned, the card is given 40 and 50.
  sideCards_.SendInProgressNotification(
      EventType::MergeEvent, {}, {current, current + points, next->PointsGoal(), VisualsId()},
      SideCardIcon());
  OnPointsUpdated.Raise();
  // Points without a place of origin do not fly.
  if (from) OnRewardPointsMove.Raise(*from, points, VisualsId());
}

void LiveOpsMergeEventInteractionModel::HandleProgressionCompleted() {
  if (!track_.HasRemainingRewards()) {
    sideCards_.SendCompleteNotification(EventType::MergeEvent, {}, VisualsId(), SideCardIcon());
  }
  // What is still owed must be paid before the track is ended.
  if (track_.HasUnclaimedRewards()) track_.GrantPendingRewards();
  track_.EndTrack();
}

std::string LiveOpsMergeEventInteractionModel::SideCardIcon() const {
  const auto look = looks_.GetVisuals<LiveOpsMergeEventVisualsDatabaseEntry>(VisualsId());
  return look ? look->sideNotificationIcon : "";
}
