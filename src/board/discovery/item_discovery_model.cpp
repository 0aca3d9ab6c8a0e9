/*
 * Notes which items have been seen and which have been free on the loaded board, and raises an
 * event the first time for each. Items arrive when the generator creates one, when a batch
 * uncovers a cell, and when a board is initialized. These ways all end in Note, which skips what
 * is hidden or region locked and counts a locked item as discovered but not unlocked.
 */
#include "board/discovery/item_discovery_model.h"

#include <algorithm>
#include <vector>

#include "board/board_context_data_provider.h"
#include "board/cells/board_grid.h"
#include "board/cells/board_item_generator.h"
#include "options/game_global_settings.h"
#include "persistence/game_context_data.h"

ItemDiscoveryModel::ItemDiscoveryModel(BoardContextDataProvider& boards, BoardGrid& grid,
                                       BoardItemGenerator& generator,
                                       IBoardChangeNotifierModel& changes)
    : grid_(grid), data_(&boards.GetOrCreateBoardContextData(0).itemDiscoveryData.OrNew()) {
  subscriptions_ += generator.OnItemCreated.Subscribe([this](auto& item) { Note(item.Get()); });
  subscriptions_ +=
      changes.OnEntriesChanged.Subscribe([this](auto& batch) { HandleChanges(batch); });
}

void ItemDiscoveryModel::InitializeBoard() {
  // Walks a copy of the references, because a listener may load another board meanwhile;
  // references to cells that are gone then test false.
  for (const EntryRef& entry : std::vector<EntryRef>(grid_.begin(), grid_.end())) {
    if (entry) Note(entry->Item());
  }
}

bool ItemDiscoveryModel::HasItemBeenDiscovered(int itemId) const {
  return data_->discoveredItemIds.Contains(itemId);
}

bool ItemDiscoveryModel::HasItemBeenUnlocked(int itemId) const {
  return data_->unlockedItemIds.Contains(itemId);
}

bool ItemDiscoveryModel::HasItemFamilyBeenUnlocked(int itemFamily) const {
  return std::ranges::any_of(data_->unlockedItemIds, [itemFamily](int id) {
    return GameGlobalSettings::ItemSettings::GetItemFamily(id) == itemFamily;
  });
}

void ItemDiscoveryModel::DiscoverItem(int itemId) {
  if (data_->discoveredItemIds.Add(itemId)) OnItemDiscovered.Raise(itemId);
}

void ItemDiscoveryModel::UnlockItem(int itemId) {
  if (data_->unlockedItemIds.Add(itemId)) OnItemUnlocked.Raise(itemId);
}

void ItemDiscoveryModel::HandleChanges(const EntryChanges& changes) {
  for (const auto& [entry, type] : changes) {
    // Newly made items are noted through the generator, so only uncovering matters here.
    const bool isUncovered =
        type == EntryChangeType::HiddenDiscovered || type == EntryChangeType::RegionUnlocked;
    if (isUncovered && entry) Note(entry->Item());
  }
}

void ItemDiscoveryModel::Note(const BoardItemModel* item) {
  if (!item || item->IsHidden() || item->IsRegionLocked()) return;
  // Both are read before the event is raised, since the item may be gone after it.
  const int id = item->Id();
  const bool isLocked = item->IsLocked();
  const ItemDiscoveryData* board = data_;
  DiscoverItem(id);
  // If a listener has switched data_ to another board, unlocking now would credit the item to the
  // wrong one.
  if (!isLocked && data_ == board) UnlockItem(id);
}
