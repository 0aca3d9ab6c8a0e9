/*
 * Counts how many of an order's wanted items the player has, on the board and in storage, and
 * raises OnProgress after each recount. The constructor counts silently; events come only from
 * StartTracking on.
 */
#include "orders/item_order_tracker.h"

#include <algorithm>

#include "board/changes/board_entry_indexer.h"
#include "items/storage/storage_inventory_model.h"

std::unique_ptr<ItemOrderTracker> OrderTrackerFactory::Create(
    const std::vector<int>& itemObjectives) const {
  return std::make_unique<ItemOrderTracker>(itemObjectives, *this);
}

ItemOrderTracker::ItemOrderTracker(const std::vector<int>& itemObjectives,
                                   const OrderTrackerFactory& places)
    : places_(places) {
  // Repeated ids add up: {5, 5, 7} wants two of 5 and one of 7.
  for (const int itemId : itemObjectives) ++progress_[itemId].objective;
  Recount();
}

// What goes into the storage leaves the board, and is heard of there.
void ItemOrderTracker::StartTracking() {
  tracking_ += places_.changes.OnEntriesChanged.Subscribe([this](const EntryChanges& changes) {
    const auto concerns = [this](const EntryChangeData& change) { return Concerns(change); };
    if (std::any_of(changes.begin(), changes.end(), concerns)) EvaluateProgress();
  });
  tracking_ += places_.storage.OnItemRemoved.Subscribe([this](int itemId) {
    if (progress_.Contains(itemId)) EvaluateProgress();
  });
  // Comes after subscribing, and tells listeners the state at the start.
  EvaluateProgress();
}

void ItemOrderTracker::Recount() {
  countedCells_.clear();
  for (auto& [itemId, entry] : progress_) {
    entry.current = 0;
    for (const auto& stored : places_.storage.Items()) entry.current += stored.id == itemId;
    for (const BoardEntryModel* cell : places_.index.EntriesWithId(itemId)) {
      // The index entry alone is not relied on: the cell must still hold this very item, and it
      // must be free.
      if (!cell->HasItem() || cell->Item()->Id() != itemId || !cell->Item()->IsFree()) continue;
      ++entry.current;
      // Remembered so that Concerns can notice when a counted item goes.
      countedCells_.push_back(cell->Position());
    }
  }
}

void ItemOrderTracker::EvaluateProgress() {
  Recount();
  OnProgress.Raise();
}

bool ItemOrderTracker::Concerns(const EntryChangeData& change) const {
  if (!change.entry) return false;
  const BoardItemModel* item = change.entry->Item();
  if (!item && change.changeType == EntryChangeType::Move) return false;  // see where it went
  if (item && progress_.Contains(item->Id())) return true;
  // The wanted item may have gone or been replaced, so only the remembered position shows that the
  // count is out of date.
  return std::count(countedCells_.begin(), countedCells_.end(), change.entry->Position()) > 0;
}
