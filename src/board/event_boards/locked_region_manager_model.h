#pragma once

#include "base/event.h"

class BoardActions;
class BoardEntryIndexer;

// Opens the numbered regions that close off parts of an event board.
class LockedRegionManagerModel {
 public:
  LockedRegionManagerModel(const BoardEntryIndexer& indexer, BoardActions& actions)
      : indexer_(indexer), actions_(actions) {}

  bool IsRegionLocked(int region) const;
  void UnlockRegion(int region);
  void HandleRegionUnlockFinished(int region) { OnRegionUnlockFinished.Raise(region); }

  Event<int> OnRegionUnlockStarted;  // its cells are still locked
  Event<int> OnRegionUnlocked;
  Event<int> OnRegionUnlockFinished;  // the player has seen it

 private:
  const BoardEntryIndexer& indexer_;
  BoardActions& actions_;
};
