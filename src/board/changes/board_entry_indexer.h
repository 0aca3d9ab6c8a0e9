/*
 * Answers which cells hold a given item, lie in a locked region or are of some kind. It points at
 * cells of the grid and owns none of them, so it has to follow changes through Update, or be
 * rebuilt by ResetIndex when the cells themselves are replaced. A cell can stand in several kind
 * lists at once, but under a single id.
 */
#pragma once

#include <array>
#include <deque>
#include <map>

#include "base/date_time.h"
#include "base/ordered_map.h"
#include "board/board_change_notifier.h"
#include "board/cells/board_entry_model.h"

class BoardGrid;
class IDateTimeProvider;

// The cells of the loaded board by item and by kind. The lists are the live ones: copy one before
// changing the board while walking it.
class BoardEntryIndexer {
 public:
  // Indexes nothing yet; the lists stay empty until ResetIndex or Update runs.
  BoardEntryIndexer(BoardGrid& grid, const IDateTimeProvider& clock) : grid_(grid), clock_(clock) {}

  const EntryList& EntriesWithId(int itemId) const;
  const OrderedMap<int, EntryList>& IdIndexedEntries() const { return byId_; }  // some are empty
  // Sorted by region and without empty lists, so begin() is the lowest region that still has
  // locked cells.
  const std::map<int, EntryList>& RegionIndexedLockedEntries() const { return byRegion_; }

  const EntryList& CollectibleEntries() const { return byKind_[Collectible]; }
  const EntryList& ManualSourceEntries() const { return byKind_[ManualSource]; }
  const EntryList& AutoSourceEntries() const { return byKind_[AutoSource]; }
  const EntryList& BubbleEntries() const { return byKind_[Bubble]; }
  const EntryList& MergeableEntries() const { return byKind_[Mergeable]; }
  const EntryList& ChestEntries() const { return byKind_[Chest]; }
  const EntryList& BackpackEntries() const { return byKind_[Backpack]; }
  const EntryList& AcceleratorEntries() const { return byKind_[Accelerator]; }
  const EntryList& ObstacleEntries() const { return byKind_[Obstacle]; }

  void ResetIndex();
  // The cells named must still exist, since each change is dereferenced.
  void Update(const EntryChanges& changes);

 private:
  // The order is shared with the table of predicates in Add; change both together.
  enum Kind {
    Collectible,
    ManualSource,
    AutoSource,
    Bubble,
    Mergeable,
    Chest,
    Backpack,
    Accelerator,
    Obstacle,
    KindCount
  };
  struct PastChange {
    EntryChangeType changeType;
    Vec2Int position;
    int itemId;
    DateTime time;
  };

  void Add(BoardEntryModel& entry);
  void Remove(BoardEntryModel& entry);
  void Remember(const EntryChangeData& change);
  bool IsConsistent() const;
  void LogHistory() const;

  BoardGrid& grid_;
  const IDateTimeProvider& clock_;
  OrderedMap<int, EntryList> byId_;
  std::map<int, EntryList> byRegion_;
  std::array<EntryList, KindCount> byKind_;
  std::deque<PastChange> history_;  // to tell how the index went wrong
};
