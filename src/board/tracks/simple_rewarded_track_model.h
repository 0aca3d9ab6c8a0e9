#pragma once

#include <optional>
#include <string>
#include <vector>

#include "board/tracks/rewarded_tracks.h"
#include "economy/rewards/claimable_reward.h"

// Where the player stands on a ladder of points, as its event tells it.
struct RewardTrackState {
  bool hasRemainingRewards = true;
  int currentPoints = {};  // within the running step
  int goalPoints = {};     // of the running step
  int nextLockedRewardIndex = {};
  int finalRewardIndex = {};
  std::vector<Ref<IClaimableRewardModel>> rewards = {};  // the whole ladder
  Ref<IClaimableRewardModel> nextClaimableReward = {};
  std::string rewardTrackTitle = {};
  bool isPopupEnabled = {};
};

// Carries that from the event to the screen.
class SimpleRewardedTrackModel : public IRewardedTrack {
 public:
  bool HasCompleted() const { return !state_.hasRemainingRewards; }
  int CurrentPoints() const { return state_.currentPoints; }
  int GoalPoints() const { return state_.goalPoints; }
  int Level() const;  // the step that is shown, from 1
  const std::vector<Ref<IClaimableRewardModel>>& Rewards() const { return state_.rewards; }
  std::optional<GenericRewardSettings> NextRewardSettings() const;  // the first of the next step
  bool IsNextReward(const IClaimableRewardModel& reward) const;
  const std::string& RewardTrackTitle() const { return state_.rewardTrackTitle; }
  bool IsPopupEnabled() const { return state_.isPopupEnabled; }

  void Start() override {}
  void Pause() override {}
  void HandleTrackUpdated(RewardTrackState state);
  void HandleRewardsCollected(std::vector<GenericRewardSettings> rewards, RewardType type);

  Event<> OnTrackUpdated;
  Event<std::vector<GenericRewardSettings>, RewardType> OnRewardsCollected;

 private:
  RewardTrackState state_;
};

class SimpleRewardedTrackManagerModel final : public RewardedTracks {
 public:
  SimpleRewardedTrackModel* CurrentTrack() const;  // null when the shown board has none
  std::shared_ptr<SimpleRewardedTrackModel> RequestTrack(int boardId);
};
