/*
 * Treats a region as locked while the indexer lists cells for it, and opens it by unlocking the
 * items in those cells.
 */
#include "board/event_boards/locked_region_manager_model.h"

#include "base/log.h"
#include "board/changes/board_actions.h"
#include "board/changes/board_entry_indexer.h"

bool LockedRegionManagerModel::IsRegionLocked(int region) const {
  return indexer_.RegionIndexedLockedEntries().contains(region);
}

void LockedRegionManagerModel::UnlockRegion(int region) {
  if (!IsRegionLocked(region)) {
    LogError("Tried to unlock not available region: {}", region);
    return;
  }
  OnRegionUnlockStarted.Raise(region);
  // A listener may have opened it meanwhile, and at() would throw for a region without entries.
  if (!IsRegionLocked(region)) return;

  const EntryList entries = indexer_.RegionIndexedLockedEntries().at(region);
  for (BoardEntryModel* entry : entries) entry->Item()->UnlockRegion();
  actions_.RegionUnlocked(entries);
  OnRegionUnlocked.Raise(region);
}
