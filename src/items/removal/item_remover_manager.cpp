/*
 * Removes items for orders, by position and by family. An order is planned first and carried out
 * only if all of it is there; TakeFromCells then empties the cells, raises the removal events and
 * tells the board. A family is taken from the storage, the reward box and either the loaded board
 * or its saved data, and each of these steps adds to one list of taken ids. A bag of another
 * family stays in its place and loses only its contents.
 */
#include "items/removal/item_remover_manager.h"

#include <algorithm>
#include <iterator>

#include "base/log.h"
#include "board/active_board.h"
#include "board/board_context_data_provider.h"
#include "board/cells/board_grid.h"
#include "board/changes/board_actions.h"
#include "board/changes/board_entry_indexer.h"
#include "board/reward_box/reward_inventory_data.h"
#include "board/reward_box/reward_inventory_model.h"
#include "catalog/board_item_settings_provider.h"
#include "items/storage/storage_inventory_model.h"
#include "persistence/game_context_data.h"
#include "toolkit/ids.h"

namespace {
// The first item answers for the whole bag, and callers empty all of it on a yes, so this relies
// on a bag holding a single family. An empty bag is nobody's.
bool IsBagOf(const PersistentBoardItemData& item, const std::function<bool(int)>& isDoomed) {
  const BackpackItemData* bag = item.backpackItemData.Get();
  return bag && !bag->items.empty() && isDoomed(bag->items.front().id);
}

// Has to run before the bag is emptied, and only on an item with bag data, which IsBagOf has made
// sure of.
void NoteContents(const PersistentBoardItemData& bag, std::vector<int>& taken) {
  for (const PersistentBoardItemData& item : bag.backpackItemData->items) taken.push_back(item.id);
}
}  // namespace

ItemRemoverManager::ItemRemoverManager(BoardGrid& grid, const BoardEntryIndexer& indexer,
                                       BoardActions& actions,
                                       const ActiveBoardChangeNotifier& activeBoard,
                                       const BoardContextDataProvider& boards,
                                       const IBoardItemSettingsProvider& catalog,
                                       IStorageInventoryModel& storage,
                                       RewardInventoryModel& rewardBox)
    : grid_(grid),
      indexer_(indexer),
      actions_(actions),
      activeBoard_(activeBoard),
      boards_(boards),
      catalog_(catalog),
      storage_(storage),
      rewardBox_(rewardBox) {}

// Plans first and changes nothing until each id has its cell or stored item. For {5, 5} with one
// free 5 on the board, the first takes the cell and the second is looked for in the storage: with
// one stored 5 both go, with none 1 > 0 answers false.
bool ItemRemoverManager::RemoveOrderItems(const std::vector<int>& itemIds) {
  EntryList entries;
  // Ids and not slots, since each retrieval moves the later items down by one slot.
  std::vector<int> storedIds;
  for (const int id : itemIds) {
    if (BoardEntryModel* entry = FindFreeItem(id, entries)) {
      entries.push_back(entry);
      continue;
    }
    // Added before the count below, so that the comparison includes this one.
    storedIds.push_back(id);
    const auto stored = std::ranges::count(storage_.Items(), id, &PersistentBoardItemData::id);
    if (std::ranges::count(storedIds, id) > stored) return false;
  }

  // The storage first: its listeners still find a board that agrees with its index.
  for (const int id : storedIds) storage_.RetrieveItem(storage_.FindSlotOf(id).value());
  TakeFromCells(entries, storedIds);
  return true;
}

void ItemRemoverManager::RemoveItemsFromCategory(const std::vector<int>& categoryIds, int boardId) {
  const auto isDoomed = [&categoryIds](int id) {
    return std::ranges::count(categoryIds, GetItemCategory(id)) > 0;
  };
  // The reward box is searched by id and not by family, so the family is spelt out from what the
  // catalog lists for this board.
  std::vector<int> waitingIds;
  for (const auto& [id, item] : catalog_.GetItemsFromBoardId(boardId)) {
    if (isDoomed(id)) waitingIds.push_back(id);
  }
  RemoveEverywhere(isDoomed, boardId, waitingIds);
}

std::vector<int> ItemRemoverManager::RemoveItemsFromCategory(int categoryId, int boardId,
                                                             const std::vector<int>& candidateIds) {
  const auto isDoomed = [categoryId](int id) { return GetItemCategory(id) == categoryId; };
  std::vector<int> waitingIds;
  // Candidates of another family are dropped here, so the reward box keeps them.
  std::ranges::copy_if(candidateIds, std::back_inserter(waitingIds), isDoomed);
  return RemoveEverywhere(isDoomed, boardId, waitingIds);
}

void ItemRemoverManager::RemoveItemInPosition(Vec2Int position) {
  BoardEntryModel* entry = grid_.Find(position);
  if (!entry) {
    LogError("Error trying to remove item from position in Board. X: {} Y: {}", position.x,
             position.y);
    return;
  }
  // An empty cell is no error and raises nothing. TakeFromCells must not get one, as it reads the
  // id of what it clears.
  if (entry->HasItem()) TakeFromCells({entry}, {});
}

// False means that the cell was already empty.
bool ItemRemoverManager::RemoveItemFromEntry(BoardEntryModel& entry) {
  return entry.ClearItem() != nullptr;
}

// Picks the first match in the order of the index. Passing the cells already planned keeps an
// order for two of an item from counting the same cell twice.
BoardEntryModel* ItemRemoverManager::FindFreeItem(int itemId, const EntryList& taken) const {
  for (BoardEntryModel* entry : indexer_.EntriesWithId(itemId)) {
    const bool isFree = entry->HasItem() && entry->Item()->IsFree();
    if (isFree && std::ranges::count(taken, entry) == 0) return entry;
  }
  return nullptr;
}

void ItemRemoverManager::TakeFromCells(const EntryList& entries,
                                       const std::vector<int>& storedIds) {
  // A listener may make the board's cells go away while the events are raised, so each cell is
  // held by a reference that can be asked before it is used.
  const std::vector<EntryRef> cells(entries.begin(), entries.end());
  for (const EntryRef& cell : cells) {
    // The item is cleared while the arguments are made, so listeners already find the cell empty.
    if (cell) OnBoardEntryRemoved.Raise(cell, cell->ClearItem()->Id());
  }
  for (const int id : storedIds) OnStorageEntryRemoved.Raise(id);

  // The first reference stands for all: once it is gone, the plain pointers in entries must not be
  // passed on. An order met by the storage alone has no cells to name and also ends in
  // HoldingsChanged.
  if (!cells.empty() && cells.front()) {
    actions_.BoardEntriesRemoved(entries);
  } else {
    actions_.HoldingsChanged();
  }
}

std::vector<int> ItemRemoverManager::RemoveEverywhere(const IsDoomed& isDoomed, int boardId,
                                                      const std::vector<int>& waitingIds) {
  std::vector<int> taken;
  // The storage belongs to the main board, so clearing another board leaves it alone.
  if (IsMainBoard(boardId)) RemoveFromStorage(isDoomed, taken);
  RemoveFromRewardBox(waitingIds, boardId, taken);
  if (boardId == activeBoard_.ActiveBoard()) {
    RemoveFromLoadedBoard(isDoomed, taken);
  } else {
    // No cell of the loaded board has changed here, so only the holdings are announced.
    RemoveFromSavedBoard(isDoomed, boardId, taken);
    actions_.HoldingsChanged();
  }
  return taken;
}

void ItemRemoverManager::RemoveFromLoadedBoard(const IsDoomed& isDoomed, std::vector<int>& taken) {
  // Changes are gathered and announced after the walk, so that listeners do not meet a grid that
  // is cleared halfway.
  EntryList emptied;
  std::vector<EntryRef> bags;
  for (BoardEntryModel& entry : grid_) {
    if (!entry.HasItem()) continue;
    PersistentBoardItemData& item = entry.Item()->PersistentData();
    if (isDoomed(item.id)) {
      // The id is noted before ClearItem, after which the reference to the item's data may no
      // longer hold.
      if (!item.bubbleItemData.IsThere()) taken.push_back(item.id);
      entry.ClearItem();
      emptied.push_back(&entry);
    } else if (IsBagOf(item, isDoomed)) {
      NoteContents(item, taken);
      item.backpackItemData->items.clear();
      bags.push_back(entry);
    }
  }
  actions_.BoardEntriesRemoved(emptied);
  for (const EntryRef& bag : bags) {
    if (bag) actions_.EntryChanged(*bag);  // or its cell would go on showing what it held
  }
}

void ItemRemoverManager::RemoveFromSavedBoard(const IsDoomed& isDoomed, int boardId,
                                              std::vector<int>& taken) {
  BoardContextData* saved = boards_.GetBoardContextData(boardId);
  BoardData* board = saved ? saved->boardData.Get() : nullptr;
  // A board without saved cells has nothing to give up.
  if (!board || !board->entries) return;
  for (std::vector<BoardEntryData>& row : *board->entries) {
    for (BoardEntryData& cell : row) {
      if (!cell.item) continue;
      if (IsBagOf(*cell.item, isDoomed)) {
        NoteContents(*cell.item, taken);
        cell.item->backpackItemData->items.clear();
      }
      if (!isDoomed(cell.item->id)) continue;
      if (!cell.item->bubbleItemData.IsThere()) taken.push_back(cell.item->id);
      // Only the item is reset. The cell stays, so the rows keep their length and the other cells
      // their positions.
      cell.item = {};
    }
  }
}

// Goes from the last slot to the first, because a retrieval closes the gap. With slots 1 and 2
// doomed, 2 goes first and 1 is still in its place; going up, taking 1 would move 2 into it and
// the walk would pass it by.
void ItemRemoverManager::RemoveFromStorage(const IsDoomed& isDoomed, std::vector<int>& taken) {
  for (auto slot = static_cast<int>(storage_.Items().size()) - 1; slot >= 0; --slot) {
    const PersistentBoardItemData& item = storage_.Items()[slot];
    if (isDoomed(item.id)) {
      // Noted first, as the reference points into the list that RetrieveItem shortens.
      taken.push_back(item.id);
      storage_.RetrieveItem(slot);
    } else if (IsBagOf(item, isDoomed)) {
      NoteContents(item, taken);
      storage_.EmptyBackpack(slot);
    }
  }
}

// The loaded board's box is changed through its model, any other directly in its saved queues.
// Either way an id is noted once per piece: two pieces of 7 add 7, 7.
void ItemRemoverManager::RemoveFromRewardBox(const std::vector<int>& itemIds, int boardId,
                                             std::vector<int>& taken) {
  if (boardId == activeBoard_.ActiveBoard()) {
    for (const int id : itemIds) {
      for (const auto& [source, count] : rewardBox_.DeleteItem(id)) {
        taken.insert(taken.end(), count, id);
      }
    }
    return;
  }
  BoardContextData* saved = boards_.GetBoardContextData(boardId);
  RewardInventoryData* box = saved ? saved->rewardInventoryData.Get() : nullptr;
  if (!box) return;
  for (auto& [source, queue] : box->queues) {
    for (const int id : itemIds) taken.insert(taken.end(), std::erase(queue, id), id);
  }
}
