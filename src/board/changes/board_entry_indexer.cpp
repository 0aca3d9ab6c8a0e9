/*
 * Files the board's cells by item id, by locked region and by kind, so that others need not search
 * the grid. A batch is worked in change by change: the cell is taken out of the lists, then filed
 * again by what it holds now. Afterwards the id lists are compared with the cells; on a mismatch
 * the recent history is logged and the lists are rebuilt from the grid.
 */
#include "board/changes/board_entry_indexer.h"

#include <algorithm>
#include <string>

#include "base/log.h"
#include "board/cells/board_grid.h"
#include "toolkit/clocks.h"

constexpr size_t kRememberedChanges = 15;

const EntryList& BoardEntryIndexer::EntriesWithId(int itemId) const {
  static const EntryList kNone;
  const EntryList* entries = byId_.Find(itemId);
  return entries ? *entries : kNone;
}

void BoardEntryIndexer::ResetIndex() {
  byId_.clear();
  byRegion_.clear();
  for (EntryList& entries : byKind_) entries.clear();
  for (BoardEntryModel& entry : grid_) Add(entry);
}

void BoardEntryIndexer::Update(const EntryChanges& changes) {
  for (const EntryChangeData& change : changes) {
    Remove(*change.entry);
    Add(*change.entry);
    Remember(change);
  }
  if (IsConsistent()) return;
  LogHistory();
  ResetIndex();
}

void BoardEntryIndexer::Add(BoardEntryModel& entry) {
  // The predicates stand in the order of Kind, since the loop uses one index for both. A kind
  // without a predicate would leave a null pointer here for Add to call.
  static constexpr bool (BoardItemModel::*kIsOfKind[KindCount])()
      const = {&BoardItemModel::IsCollectible, &BoardItemModel::IsManualSource,
               &BoardItemModel::IsAutoSource,  &BoardItemModel::IsBubble,
               &BoardItemModel::IsMergeable,   &BoardItemModel::IsChest,
               &BoardItemModel::IsBackpack,    &BoardItemModel::IsAccelerator,
               &BoardItemModel::IsObstacle};

  const BoardItemModel* item = entry.Item();
  if (!item) return;
  byId_[item->Id()].push_back(&entry);
  if (item->IsRegionLocked()) byRegion_[item->LockedRegion()].push_back(&entry);
  for (int kind = 0; kind < KindCount; ++kind) {
    if ((item->*kIsOfKind[kind])()) byKind_[kind].push_back(&entry);
  }
}

void BoardEntryIndexer::Remove(BoardEntryModel& entry) {
  // The last cell of an id takes the freed place; which merge is hinted depends on this order.
  for (auto& [id, entries] : byId_) {
    // Each id list is searched, because the cell already holds its new item and the id it was
    // filed under is no longer known. Taking B from A, B, C, D leaves A, D, C.
    const auto place = std::ranges::find(entries, &entry);
    if (place == entries.end()) continue;
    *place = entries.back();
    entries.pop_back();
  }
  for (auto& [region, entries] : byRegion_) std::erase(entries, &entry);
  // An emptied region must go, because the first key left is taken for the current region.
  std::erase_if(byRegion_, [](const auto& region) { return region.second.empty(); });
  for (EntryList& entries : byKind_) std::erase(entries, &entry);
}

void BoardEntryIndexer::Remember(const EntryChangeData& change) {
  if (history_.size() == kRememberedChanges) history_.pop_front();
  const BoardItemModel* item = change.entry->Item();
  history_.push_back(
      {change.changeType, change.entry->Position(), item ? item->Id() : -1, clock_.UtcNow()});
}

bool BoardEntryIndexer::IsConsistent() const {
  for (const auto& [id, entries] : byId_) {
    // Goes from the lists to the cells, so it notices a filed cell that was emptied or given
    // another id.
    for (const BoardEntryModel* entry : entries) {
      if (!entry->HasItem() || entry->Item()->Id() != id) return false;
    }
  }
  return true;
}

void BoardEntryIndexer::LogHistory() const {
  std::string text = fmt::format(
      "BoardEntryIndexer is in an invalid state! These were the last {} moves made by the player:",
      kRememberedChanges);
  for (const PastChange& change : history_) {
    text += fmt::format("\n\nChangeType: {}\nPosition: ({}, {})\nItem Id: {}\nTime: {}",
                        NameOf(change.changeType), change.position.x, change.position.y,
                        change.itemId, change.time.ToString());
  }
  WriteLog({LogLevel::Exception, text});
}
