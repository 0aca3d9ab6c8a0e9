#pragma once

#include "liveops/badges.h"
#include "liveops/kinds/vertical_dash/injected_drops_participation.h"
#include "liveops/reward_track.h"

struct LiveOpsVerticalDashInteractionSettings : BaseLiveOpsInteractionSettings {
  int collectibleItemId = {};  // the picture of its badge over the board

  bool operator==(const LiveOpsVerticalDashInteractionSettings&) const = default;
  static constexpr auto fields = Fields(
      BaseLiveOpsInteractionSettings::fields,
      Field{"collectibleItemId", &LiveOpsVerticalDashInteractionSettings::collectibleItemId});
};

// Things of the event fall out of generators, and climb a ladder. Its steps wait for the player: he
// sees each of them being paid. The event is over when he has seen the last.
class LiveOpsVerticalDashInteractionModel : public BaseLiveOpsInteractionModel {
 public:
  using Partners = LiveOpsPartners<LiveOpsInjectedDropsParticipationModel,
                                   LiveOpsSimpleRewardTrackProgressionModel>;

  LiveOpsVerticalDashInteractionModel(const LiveOpsVerticalDashInteractionSettings& settings,
                                      const LiveOpsGeneralSettings& event,
                                      const LiveOpsScheduleModel& schedule,
                                      const LiveOpsInjectedDropsParticipationModel& drops,
                                      LiveOpsSimpleRewardTrackProgressionModel& track,
                                      ICoroutineRunner& runner)
      : BaseLiveOpsInteractionModel(schedule, track, runner),
        settings_(settings),
        event_(event),
        drops_(drops),
        track_(track) {}

  const std::string& Title() const { return event_.title; }
  int EventFamilyId() const { return drops_.CollectibleFamily(); }
  int CollectibleItemId() const { return settings_.collectibleItemId; }
  const LiveOpsSimpleRewardTrackProgressionModel& Track() const { return track_; }

  // The lowest step that waits is paid, and can be shown. Null: none waits.
  const IClaimableRewardModel* PayNextReward() { return track_.GrantNextPendingReward(); }
  void HandleAllRewardsShown();  // ends the event when nothing more can come

 private:
  const LiveOpsVerticalDashInteractionSettings& settings_;
  const LiveOpsGeneralSettings& event_;
  const LiveOpsInjectedDropsParticipationModel& drops_;
  LiveOpsSimpleRewardTrackProgressionModel& track_;
};

// Whether a step waits.
class LiveOpsPointsProgressionNotificationEvaluator : public ILiveOpsNotificationEvaluator {
 public:
  explicit LiveOpsPointsProgressionNotificationEvaluator(
      const LiveOpsSimpleRewardTrackProgressionModel& track)
      : track_(track) {}

  void Enable() override;
  void Disable() override { changes_.Cancel(); }

 private:
  const LiveOpsSimpleRewardTrackProgressionModel& track_;
  Subscription changes_;
};

// Over the board, only while the event is played.
class LiveOpsPointsProgressionBadgeModel : public ILiveOpsPointsProgressionBadgeModel {
 public:
  LiveOpsPointsProgressionBadgeModel(const LiveOpsScheduleModel& schedule,
                                     const LiveOpsDateNotifierModel& dates,
                                     ILiveOpsNotificationEvaluator& evaluator,
                                     const LiveOpsVerticalDashInteractionModel& event);

  int CurrentPoints() const override { return event_.Track().CurrentPoints(); }
  int PointsRequired() const override;
  std::vector<GenericRewardSettings> NextRewards() const override;
  int CollectibleItemId() const override { return event_.CollectibleItemId(); }
  bool HasUnclaimedRewards() const override { return event_.Track().HasUnclaimedRewards(); }

 protected:
  void SetActive(bool isActive) override;

 private:
  const LiveOpsVerticalDashInteractionModel& event_;
  Subscriptions progress_;
};
