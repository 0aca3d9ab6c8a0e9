/*
 * Links the region locks to the screen of an event board. When a region is unlocked, its key is
 * moved for the current milestone; then a listening screen takes over, or a delayed call stands in
 * for it, and HandleRegionAnimationFinished closes the step. Other board changes are passed on as
 * a plain update, and the regions themselves are read from the index.
 */
#include "board/event_boards/board_event_region_model.h"

#include <algorithm>

#include "base/log.h"
#include "board/changes/board_entry_indexer.h"
#include "board/event_boards/locked_region_manager_model.h"
#include "board/flights/screen_flights.h"

BoardEventRegionModel::BoardEventRegionModel(const BoardEntryIndexer& indexer,
                                             LockedRegionManagerModel& locks,
                                             BoardEventItemMoveModel& keys,
                                             IBoardChangeNotifierModel& changes,
                                             ICoroutineRunner& runner)
    : indexer_(indexer), locks_(locks), keys_(keys), runner_(runner) {
  subscriptions_ +=
      locks.OnRegionUnlocked.Subscribe([this](int region) { HandleRegionUnlocked(region); });
  subscriptions_ += changes.OnEntriesChanged.Subscribe([this](const EntryChanges& batch) {
    const bool isOnlyScrolling = std::ranges::all_of(batch, [](const EntryChangeData& change) {
      return change.changeType == EntryChangeType::BoardScrolling;
    });
    // One change of another type in the batch is enough to raise this; an empty batch counts as
    // scrolling.
    if (!isOnlyScrolling) OnRegionsUpdated.Raise();
  });
}

const std::map<int, EntryList>& BoardEventRegionModel::Regions() const {
  return indexer_.RegionIndexedLockedEntries();
}

std::optional<int> BoardEventRegionModel::CurrentRegionId() const {
  if (Regions().empty()) return {};
  // The map is sorted and holds no emptied region, so with 3, 5 and 8 still locked this is 3.
  return Regions().begin()->first;
}

void BoardEventRegionModel::SetCurrentMilestone(std::optional<int> milestone) {
  currentMilestone_ = milestone;
  OnMilestonesUpdated.Raise();
}

void BoardEventRegionModel::HandleRegionAnimationFinished(int region) {
  OnRegionUnlockFinished.Raise(region);
  locks_.HandleRegionUnlockFinished(region);
}

void BoardEventRegionModel::HandleRegionUnlocked(int region) {
  // A missing milestone is logged but stops nothing: the key goes on with milestone 0.
  if (!currentMilestone_) LogError("No Milestones found for region unlocked {}.", region);
  keys_.MoveKeyToRegion(region, currentMilestone_.value_or(0));
  // Whoever listens has to call HandleRegionAnimationFinished in the end, or the locks never hear
  // that the unlocking is over.
  if (OnRegionUnlockTriggered.HasListeners()) {
    OnRegionUnlockTriggered.Raise(region);
    return;
  }
  DelayCall(runner_, 0, [self = Ref<BoardEventRegionModel>(this), region] {
    // The model may be gone by the time the delayed call runs.
    if (self) self->HandleRegionAnimationFinished(region);
  });
}
