#pragma once

#include <map>
#include <optional>

#include "base/coroutine_runner.h"
#include "base/event.h"
#include "board/cells/board_entry_model.h"

class BoardEntryIndexer;
class BoardEventItemMoveModel;
class IBoardChangeNotifierModel;
class LockedRegionManagerModel;

// The regions of an event board as its screen sees them: which opens next, and for which milestone.
class BoardEventRegionModel : public Referable {
 public:
  BoardEventRegionModel(const BoardEntryIndexer& indexer, LockedRegionManagerModel& locks,
                        BoardEventItemMoveModel& keys, IBoardChangeNotifierModel& changes,
                        ICoroutineRunner& runner);

  const std::map<int, EntryList>& Regions() const;  // those that are still locked
  std::optional<int> CurrentRegionId() const;
  std::optional<int> CurrentMilestone() const { return currentMilestone_; }
  void SetCurrentMilestone(std::optional<int> milestone);

  void HandleRegionAnimationFinished(int region);

  Event<int> OnRegionUnlockTriggered;  // unless a screen listens, it is finished in the next frame
  Event<int> OnRegionUnlockFinished;
  Event<> OnMilestonesUpdated;
  Event<> OnRegionsUpdated;

 private:
  void HandleRegionUnlocked(int region);

  const BoardEntryIndexer& indexer_;
  LockedRegionManagerModel& locks_;
  BoardEventItemMoveModel& keys_;
  ICoroutineRunner& runner_;
  std::optional<int> currentMilestone_;
  Subscriptions subscriptions_;
};
