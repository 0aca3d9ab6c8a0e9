#pragma once

#include <vector>

#include "base/event.h"
#include "board/cells/board_entry_model.h"

// Takes items away from the player, for orders, trades and the end of events.
class IItemRemoverManager {
 public:
  virtual ~IItemRemoverManager() = default;

  // Free items of the loaded board first, then stored ones; an id listed twice takes two. False:
  // one is missing, and none was taken.
  virtual bool RemoveOrderItems(const std::vector<int>& itemIds) = 0;

  // Whole families, in whatever state, from one board, its bags and its reward box; with the main
  // board also from the storage.
  virtual void RemoveItemsFromCategory(const std::vector<int>& categoryIds, int boardId) = 0;
  // The reward box gives up only these of the family, also if the catalog has lost them. Answers
  // what was the player's own: all that it has taken but bubbles.
  virtual std::vector<int> RemoveItemsFromCategory(int categoryId, int boardId,
                                                   const std::vector<int>& candidateIds) = 0;

  virtual void RemoveItemInPosition(Vec2Int position) = 0;
  virtual bool RemoveItemFromEntry(BoardEntryModel& entry) = 0;  // the caller announces it

  // For each item of an order, or taken by its position, before the board announces the change.
  Event<EntryRef, int> OnBoardEntryRemoved;
  Event<int> OnStorageEntryRemoved;
};
