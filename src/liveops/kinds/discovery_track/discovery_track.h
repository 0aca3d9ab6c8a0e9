/*
 * Describes a reward track that counts the discovered items of one family. The settings name the
 * family and its milestones, the data keeps the two levels, and the model works on both by
 * reference while it runs. Start, Stop and ForceComplete are its life cycle; between them,
 * progress signals drive the private methods.
 */
#pragma once

#include "liveops/reward_track.h"

class BoardEventRegionModel;
class LockedRegionManagerModel;
class RewardedTrackManagerModel;
class RewardedTrackModel;

// So many different items of the family open this region of the event's board.
struct DiscoveryMilestoneEntrySettings {
  // Compared for equality with the number of unlocked items to open the region, and with "greater
  // than" to find the next milestone.
  int milestoneValue = {};
  int regionUnlocked = {};

  bool operator==(const DiscoveryMilestoneEntrySettings&) const = default;
  using Self = DiscoveryMilestoneEntrySettings;
  static constexpr auto fields = Fields(Field{"milestoneValue", &Self::milestoneValue},
                                        Field{"regionUnlocked", &Self::regionUnlocked});
};

struct LiveOpsDiscoveryRewardTrackProgressionSettings : BaseLiveOpsProgressionSettings {
  int trackedFamilyId = {};
  // Their order matters: the next milestone shown is the first in the list above the current
  // level.
  std::vector<DiscoveryMilestoneEntrySettings> milestones = {};

  bool operator==(const LiveOpsDiscoveryRewardTrackProgressionSettings&) const = default;
  using Self = LiveOpsDiscoveryRewardTrackProgressionSettings;
  // The fields of the base come first, so the inherited settings are described along with these
  // two.
  static constexpr auto fields = Fields(BaseLiveOpsProgressionSettings::fields,
                                        Field{"trackedFamilyId", &Self::trackedFamilyId},
                                        Field{"milestones", &Self::milestones});
};

struct LiveOpsDiscoveryRewardTrackProgressionData : LiveOpsRewardTrackProgressionData {
  int currentLevel = {};  // discovered items of the family
  int finalLevel = {};    // and all of them

  bool operator==(const LiveOpsDiscoveryRewardTrackProgressionData&) const = default;
  using Self = LiveOpsDiscoveryRewardTrackProgressionData;
  static constexpr auto fields =
      Fields(LiveOpsRewardTrackProgressionData::fields, Field{"currentLevel", &Self::currentLevel},
             Field{"finalLevel", &Self::finalLevel});
};

// Each new item of one family counts, and some open a region of the event's board. It ends with its
// time only.
class LiveOpsDiscoveryRewardTrackProgressionModel : public LiveOpsRewardTrackProgressionModel {
 public:
  // Everything is kept by reference and must outlive the model. The same data object goes to the
  // base class, so both work on one state.
  LiveOpsDiscoveryRewardTrackProgressionModel(
      const LiveOpsDiscoveryRewardTrackProgressionSettings& settings,
      LiveOpsDiscoveryRewardTrackProgressionData& data, const LiveOpsScheduleModel& schedule,
      RewardedTrackManagerModel& tracks, LockedRegionManagerModel& locks,
      BoardEventRegionModel& regions, IAnalyticsManager& analytics)
      : LiveOpsRewardTrackProgressionModel(data),
        settings_(settings),
        data_(data),
        schedule_(schedule),
        tracks_(tracks),
        locks_(locks),
        regions_(regions),
        analytics_(analytics) {}

  // Both levels are as of the last progress signal, and zero in new data until the first one.
  int CurrentLevel() const { return data_.currentLevel; }
  int FinalLevel() const { return data_.finalLevel; }

  void Start() override;
  void Stop() override;
  void ForceComplete() override;
  AnalyticsParameters GetLiveOpsEndedAnalyticsParams() const override;

 private:
  void ShowNextMilestone();
  void HandleFamilyProgress();

  const LiveOpsDiscoveryRewardTrackProgressionSettings& settings_;
  LiveOpsDiscoveryRewardTrackProgressionData& data_;
  const LiveOpsScheduleModel& schedule_;
  RewardedTrackManagerModel& tracks_;
  LockedRegionManagerModel& locks_;
  BoardEventRegionModel& regions_;
  IAnalyticsManager& analytics_;

  // Null while the model isn't running; Stop uses this to see whether there is anything to undo.
  std::shared_ptr<RewardedTrackModel> track_;
  // Its callback uses the track and this model, so it has to be dropped before the track is
  // released.
  Subscription progress_;
};
