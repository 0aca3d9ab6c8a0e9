#pragma once

#include "liveops/reward_track.h"

class LiveOpsVisualsDatabase;
class SideNotificationModel;

struct LiveOpsMergeEventInteractionSettings : BaseLiveOpsInteractionSettings {
  std::string gameplayDescription = {};  // how it is played; a term, like all of them
  std::string completed = {};
  std::string alreadyClaimedRewards = {};
  std::string points = {};
  std::string closed = {};

  bool operator==(const LiveOpsMergeEventInteractionSettings&) const = default;
  using Self = LiveOpsMergeEventInteractionSettings;
  static constexpr auto fields =
      Fields(BaseLiveOpsInteractionSettings::fields,
             Field{"gameplayDescription", &Self::gameplayDescription},
             Field{"completed", &Self::completed},
             Field{"alreadyClaimedRewards", &Self::alreadyClaimedRewards},
             Field{"points", &Self::points}, Field{"closed", &Self::closed});
};

// Played on the ordinary board: points climb a ladder, and each step is paid as soon as it is
// reached.
class LiveOpsMergeEventInteractionModel : public BaseLiveOpsInteractionModel {
 public:
  using Partners = LiveOpsPartners<LiveOpsSimpleRewardTrackProgressionModel>;

  LiveOpsMergeEventInteractionModel(const LiveOpsMergeEventInteractionSettings& settings,
                                    const LiveOpsGeneralSettings& event,
                                    const LiveOpsScheduleModel& schedule,
                                    LiveOpsSimpleRewardTrackProgressionModel& track,
                                    SideNotificationModel& sideCards,
                                    const LiveOpsVisualsDatabase& looks, ICoroutineRunner& runner)
      : BaseLiveOpsInteractionModel(schedule, track, runner),
        settings_(settings),
        event_(event),
        track_(track),
        sideCards_(sideCards),
        looks_(looks) {}

  const LiveOpsMergeEventInteractionSettings& Texts() const { return settings_; }
  const std::string& Title() const { return event_.title; }
  int VisualsId() const { return event_.visualsId; }
  const LiveOpsSimpleRewardTrackProgressionModel& Track() const { return track_; }

  bool ShowInstructions() const override { return false; }

  // Pays what is reached and ends the event. The screen calls it too: an event that was completed
  // while the game was closed is not started again.
  void HandleProgressionCompleted();

  Event<> OnPointsUpdated;
  Event<Vec3, int, int> OnRewardPointsMove;  // from where, how many, the look: they fly

 protected:
  void OnStart() override;
  void OnStop() override { subscriptions_.Cancel(); }

 private:
  void HandlePointsEarned(SourcePosition from, int points);
  std::string SideCardIcon() const;

  const LiveOpsMergeEventInteractionSettings& settings_;
  const LiveOpsGeneralSettings& event_;
  LiveOpsSimpleRewardTrackProgressionModel& track_;
  SideNotificationModel& sideCards_;
  const LiveOpsVisualsDatabase& looks_;
  Subscriptions subscriptions_;
};
