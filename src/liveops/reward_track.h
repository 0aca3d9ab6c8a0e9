#pragma once

#include <optional>
#include <vector>

#include "economy/rewards/claimable_reward.h"
#include "liveops/live_op.h"
#include "values/most.h"

class IRewardManagerModel;

// What each track tells first when its event is over: its size, and when that was.
AnalyticsParameters EndedTrackParameters(int size, const LiveOpsScheduleModel& schedule);

// One step of a ladder.
struct RewardTrackRewardSettings {
  int rewardId = {};
  int pointsGoal = {};
  std::vector<GenericRewardSettings> rewards = {};

  bool operator==(const RewardTrackRewardSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"rewardId", &RewardTrackRewardSettings::rewardId},
      Field{"pointsGoal", &RewardTrackRewardSettings::pointsGoal, AtLeast(0), kMostOfACurrency},
      Field{"rewards", &RewardTrackRewardSettings::rewards});
};

// The same in the save, with how far the player has got.
struct ClaimableRewardData {
  int rewardId = {};
  int pointsGoal = {};
  bool claimed = {};
  bool unlocked = {};
  std::vector<GenericRewardSettings> rewards = {};

  static ClaimableRewardData Of(const RewardTrackRewardSettings& settings) {
    return {settings.rewardId, settings.pointsGoal, false, false, settings.rewards};
  }

  bool operator==(const ClaimableRewardData&) const = default;
  static constexpr auto fields = Fields(Field{"rewardId", &ClaimableRewardData::rewardId},
                                        Field{"pointsGoal", &ClaimableRewardData::pointsGoal},
                                        Field{"claimed", &ClaimableRewardData::claimed},
                                        Field{"unlocked", &ClaimableRewardData::unlocked},
                                        Field{"rewards", &ClaimableRewardData::rewards});
};

class ClaimableRewardModel final : public IClaimableRewardModel {
 public:
  ClaimableRewardModel(ClaimableRewardData& data, IRewardManagerModel& rewards,
                       RewardType type = RewardType::LiveOps,
                       RewardSource source = RewardSource::LiveOps)
      : data_(data), rewards_(rewards), type_(type), source_(source) {}

  int RewardId() const override { return data_.rewardId; }
  int PointsGoal() const override { return data_.pointsGoal; }
  const std::vector<GenericRewardSettings>& Rewards() const override { return data_.rewards; }
  bool Unlocked() const override { return data_.unlocked; }
  bool Claimed() const override { return data_.claimed; }

  // Out of their order they are logged and change nothing.
  void UnlockReward() override;
  void ClaimReward(bool silent) override;

 private:
  ClaimableRewardData& data_;
  IRewardManagerModel& rewards_;
  const RewardType type_;
  const RewardSource source_;
};

struct LiveOpsRewardTrackProgressionData : ILiveOpsProgressionData {
  int liveOpsVisualsId = {};  // of an event with a board: that board

  bool operator==(const LiveOpsRewardTrackProgressionData&) const = default;
  static constexpr auto fields =
      Fields(ILiveOpsProgressionData::fields,
             Field{"liveOpsVisualsId", &LiveOpsRewardTrackProgressionData::liveOpsVisualsId});
};

// What all ladders share, those of points and those of discoveries.
class LiveOpsRewardTrackProgressionModel : public BaseLiveOpsProgressionModel {
 public:
  explicit LiveOpsRewardTrackProgressionModel(LiveOpsRewardTrackProgressionData& data)
      : BaseLiveOpsProgressionModel(data), data_(data) {}

  int Uid() const { return data_.liveOpsUid; }
  int TemplateId() const { return data_.liveOpsTemplateId; }
  int VisualsId() const { return data_.liveOpsVisualsId; }
  void SetupVisualsId(int visualsId) { data_.liveOpsVisualsId = visualsId; }

  void EndTrack() { OnProgressionEnded.Raise(); }  // by the interaction: the event is over

 private:
  LiveOpsRewardTrackProgressionData& data_;
};

struct LiveOpsSimpleRewardTrackProgressionSettings : BaseLiveOpsProgressionSettings {
  std::vector<RewardTrackRewardSettings> rewards = {};  // in any order
  std::optional<bool> autoCompleteEnabled = {};
  bool isPopupEnabled = {};

  bool AutoCompleteEnabled() const { return autoCompleteEnabled.value_or(true); }

  bool operator==(const LiveOpsSimpleRewardTrackProgressionSettings& other) const {
    return type == other.type && rewards == other.rewards &&
           AutoCompleteEnabled() == other.AutoCompleteEnabled() &&
           isPopupEnabled == other.isPopupEnabled;
  }
  using Self = LiveOpsSimpleRewardTrackProgressionSettings;
  static constexpr auto fields =
      Fields(BaseLiveOpsProgressionSettings::fields, Field{"rewards", &Self::rewards},
             Field{"autoCompleteEnabled", &Self::autoCompleteEnabled},
             Field{"isPopupEnabled", &Self::isPopupEnabled});
};

struct LiveOpsSimpleRewardTrackProgressionData : LiveOpsRewardTrackProgressionData {
  int currentPoints = {};
  std::vector<ClaimableRewardData> rewards = {};  // the ladder as it was when the event began

  bool operator==(const LiveOpsSimpleRewardTrackProgressionData&) const = default;
  static constexpr auto fields =
      Fields(LiveOpsRewardTrackProgressionData::fields,
             Field{"currentPoints", &LiveOpsSimpleRewardTrackProgressionData::currentPoints},
             Field{"rewards", &LiveOpsSimpleRewardTrackProgressionData::rewards});
};

// A ladder of points. Points unlock its steps; the event that owns it has them paid, all that wait
// at once, by GrantPendingRewards.
class LiveOpsSimpleRewardTrackProgressionModel : public LiveOpsRewardTrackProgressionModel {
 public:
  LiveOpsSimpleRewardTrackProgressionModel(
      const LiveOpsSimpleRewardTrackProgressionSettings& settings,
      LiveOpsSimpleRewardTrackProgressionData& data, const LiveOpsScheduleModel& schedule,
      LiveOpsPointsWalletModel& points, IRewardManagerModel& rewardManager);

  int CurrentPoints() const { return data_.currentPoints; }  // at most TotalPointsRequired
  int TotalPointsRequired() const;
  // Within the running step; the goal is -1 when none is left.
  int CurrentIntervalPoints() const;
  int CurrentIntervalGoalPoints() const;

  int NextLockedRewardIndex() const { return nextLockedReward_; }
  int FinalRewardIndex() const { return static_cast<int>(rewards_.size()) - 1; }
  std::vector<Ref<IClaimableRewardModel>> Rewards() const;
  std::vector<Ref<IClaimableRewardModel>> UnclaimedRewards() const;  // reached, and not paid yet
  IClaimableRewardModel* NextReward() const;                         // null: all are reached
  IClaimableRewardModel* FinalReward() const;
  bool HasUnclaimedRewards() const;
  bool AllRewardsClaimed() const;
  bool HasRemainingRewards() const { return NextReward() != nullptr; }
  bool IsPopupEnabled() const { return settings_.isPopupEnabled; }

  void Start() override;
  void Stop() override { earnings_.Cancel(); }
  void GrantPendingRewards() override;
  // The lowest of them alone, for events that show each. Null: none waits.
  const IClaimableRewardModel* GrantNextPendingReward();
  void ForceComplete() override;
  AnalyticsParameters GetLiveOpsEndedAnalyticsParams() const override;

  Event<> OnPointsUpdated;
  Event<SourcePosition, int> OnPointsEarned;  // after the steps that they reach were unlocked
  Event<> OnRewardsStateChanged;              // after each unlock, and after each payment

 protected:
  void OnSetup() override;

 private:
  void HandlePointsEarned(int points, SourcePosition from);
  void EvaluatePoints();
  void EvaluateCompleted();
  int PreviousGoal() const;

  const LiveOpsSimpleRewardTrackProgressionSettings& settings_;
  LiveOpsSimpleRewardTrackProgressionData& data_;
  const LiveOpsScheduleModel& schedule_;
  LiveOpsPointsWalletModel& points_;
  IRewardManagerModel& rewardManager_;

  std::vector<std::unique_ptr<ClaimableRewardModel>> rewards_;  // in the order of their goals
  int nextLockedReward_ = -1;
  Subscriptions earnings_;
};
