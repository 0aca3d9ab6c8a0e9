/*
 * Keeps the tracks by board id and runs the one whose board is shown. A switch pauses the old
 * track before the new one starts.
 */
#include "board/tracks/rewarded_tracks.h"

#include <fmt/core.h>

#include "base/error.h"

void RewardedTracks::Initialize(int boardId) {
  // Being told of the same board twice must not restart its track.
  if (boardId == currentBoardId_) return;
  if (IRewardedTrack* left = ShownTrack()) left->Pause();
  currentBoardId_ = boardId;
  if (IRewardedTrack* shown = ShownTrack()) shown->Start();
}

void RewardedTracks::RemoveTrack(int boardId) {
  // A track whose board is not shown is paused too, so Pause() has to bear a call without a
  // Start() before it.
  if (const auto removed = tracks_.extract(boardId)) removed.mapped()->Pause();
}

void RewardedTracks::ClearTracks(int boardId) {
  if (IRewardedTrack* shown = ShownTrack()) shown->Pause();
  tracks_.erase(boardId);
}

void RewardedTracks::AddTrack(int boardId, std::shared_ptr<IRewardedTrack> track) {
  if (!tracks_.try_emplace(boardId, track).second) {
    throw ArgumentError(fmt::format("board {} has a track already", boardId));
  }
  if (boardId == currentBoardId_) track->Start();
}

IRewardedTrack* RewardedTracks::ShownTrack() const {
  const auto shown = tracks_.find(currentBoardId_);
  return shown == tracks_.end() ? nullptr : shown->second.get();
}
