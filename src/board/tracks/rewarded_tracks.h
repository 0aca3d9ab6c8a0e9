#pragma once

#include <map>
#include <memory>

#include "base/ref.h"

// A ladder of rewards that an event shows on its board.
class IRewardedTrack : public Referable {
 public:
  virtual ~IRewardedTrack() = default;
  virtual void Start() = 0;
  virtual void Pause() = 0;
};

// The tracks of one kind, at most one for each board. Only that of the shown board runs.
class RewardedTracks {
 public:
  void Initialize(int boardId);  // that board is shown now
  void RemoveTrack(int boardId);
  void ClearTracks(int boardId);  // pauses the track that is shown, whichever board it removes

 protected:
  void AddTrack(int boardId, std::shared_ptr<IRewardedTrack> track);  // throws for a second one
  IRewardedTrack* ShownTrack() const;

 private:
  std::map<int, std::shared_ptr<IRewardedTrack>> tracks_;  // shared with their events
  int currentBoardId_ = 0;
};
