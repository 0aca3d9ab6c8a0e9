/*
 * Adds both track managers to a map and has them follow the board shown at the Load stage of each
 * visit. BoardSteps must be obtainable from the map by then.
 */
#include "base/feature.h"
#include "board/board_steps.h"
#include "board/tracks/rewarded_track_model.h"
#include "board/tracks/simple_rewarded_track_model.h"

namespace {

void InstallTracks(Scope& map) {
  map.Add<RewardedTrackManagerModel>();
  map.Add<SimpleRewardedTrackManagerModel>();

  // One function serves both managers, since it needs only their base class.
  const auto follow = [](RewardedTracks& tracks, const BoardVisit& visit) {
    tracks.Initialize(visit.boardId);
  };
  map.Get<BoardSteps>().Add<RewardedTrackManagerModel>(BoardStage::Load, follow);
  map.Get<BoardSteps>().Add<SimpleRewardedTrackManagerModel>(BoardStage::Load, follow);
}

}  // namespace

Feature TracksDoor() { return {.mapModels = InstallTracks}; }
