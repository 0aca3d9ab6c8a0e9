/*
 * Keeps the latest state that an event hands over and answers questions from it. An update
 * replaces the whole state before listeners are told, so they read the new values.
 */
#include "board/tracks/simple_rewarded_track_model.h"

#include <utility>

int SimpleRewardedTrackModel::Level() const {
  // Indexes count from 0 and levels from 1. A finished ladder stays on its last step, since there
  // may be no next index to show.
  return (HasCompleted() ? state_.finalRewardIndex : state_.nextLockedRewardIndex) + 1;
}

std::optional<GenericRewardSettings> SimpleRewardedTrackModel::NextRewardSettings() const {
  const IClaimableRewardModel* next = state_.nextClaimableReward.Get();
  // Empty both when there is no next step and when that step holds no rewards.
  if (!next || next->Rewards().empty()) return {};
  return next->Rewards().front();
}

bool SimpleRewardedTrackModel::IsNextReward(const IClaimableRewardModel& reward) const {
  // Compares identity, so another reward with equal contents does not match.
  return state_.nextClaimableReward.Get() == &reward;
}

void SimpleRewardedTrackModel::HandleTrackUpdated(RewardTrackState state) {
  state_ = std::move(state);
  OnTrackUpdated.Raise();
}

void SimpleRewardedTrackModel::HandleRewardsCollected(std::vector<GenericRewardSettings> rewards,
                                                      RewardType type) {
  OnRewardsCollected.Raise(std::move(rewards), type);
}

SimpleRewardedTrackModel* SimpleRewardedTrackManagerModel::CurrentTrack() const {
  return static_cast<SimpleRewardedTrackModel*>(ShownTrack());
}

std::shared_ptr<SimpleRewardedTrackModel> SimpleRewardedTrackManagerModel::RequestTrack(
    int boardId) {
  auto track = std::make_shared<SimpleRewardedTrackModel>();
  AddTrack(boardId, track);
  return track;
}
