/*
 * Ties a board's reward track to the discovery of one item family: starting the track starts the
 * tracking, and pausing it stops that. The manager passes its catalog and discovery tracker to
 * each track it makes, and leaves it to the base class to decide when a track runs.
 */
#pragma once

#include "board/discovery/single_family_progression_model.h"
#include "board/tracks/rewarded_tracks.h"

struct RewardedTrackSettings {
  int trackedFamilyId = {};
};

// Follows how far the player has come with one family of items.
class RewardedTrackModel : public IRewardedTrack {
 public:
  RewardedTrackModel(const IBoardItemSettingsProvider& catalog,
                     const IItemDiscoveryTracker& discovery, RewardedTrackSettings settings)
      : progression_(catalog, discovery), settings_(settings) {}

  SingleFamilyProgressionModel& ProgressionModel() { return progression_; }
  int FamilyToTrack() const { return settings_.trackedFamilyId; }

  void Start() override { progression_.StartTrackingFamily(FamilyToTrack()); }
  void Pause() override { progression_.StopTracking(); }

 private:
  SingleFamilyProgressionModel progression_;
  const RewardedTrackSettings settings_;
};

class RewardedTrackManagerModel final : public RewardedTracks {
 public:
  RewardedTrackManagerModel(const IBoardItemSettingsProvider& catalog,
                            const IItemDiscoveryTracker& discovery)
      : catalog_(catalog), discovery_(discovery) {}

  // Null when the shown board has none.
  RewardedTrackModel* CurrentTrack() const {
    // The cast needs no check, because RequestTrack() puts in nothing but this type and AddTrack()
    // is out of reach for others. A null stays null.
    return static_cast<RewardedTrackModel*>(ShownTrack());
  }

  std::shared_ptr<RewardedTrackModel> RequestTrack(int boardId, RewardedTrackSettings settings) {
    auto track = std::make_shared<RewardedTrackModel>(catalog_, discovery_, settings);
    // This starts the track at once if its board is shown, before the caller holds it and can
    // subscribe.
    AddTrack(boardId, track);
    return track;
  }

 private:
  const IBoardItemSettingsProvider& catalog_;
  const IItemDiscoveryTracker& discovery_;
};
