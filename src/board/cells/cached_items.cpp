/*
 * Hands cached items that can be made again to the reward box, keeps the others for a later call
 * and drops those of events.
 */
#include "board/cells/cached_items.h"

#include <utility>

#include "base/log.h"
#include "board/cells/board_item_generator.h"
#include "board/reward_box/reward_inventory_model.h"
#include "catalog/board_item_info_manager.h"

void CachedItems::HandOver(BoardData& board) {
  // The list is emptied before the loop, so unknown items can be pushed back without disturbing
  // what is being walked.
  for (PersistentBoardItemData& item : std::exchange(board.cachedEntries, {})) {
    if (!generator_.CanGenerateItem(item.id)) {
      board.cachedEntries.push_back(std::move(item));
      continue;
    }
    if (!info_.IsEventOrLiveOpsItem(item.id)) GiveBack(item);
    LogInfo("Removed cached item from Board Data. Item Id: {}.", item.id);
  }
}

void CachedItems::GiveBack(const PersistentBoardItemData& item) {
  rewardBox_.Add(item.id, true, RewardSource::BoardItemCollected);
  LogInfo("Added cached item to Reward Inventory. Item Id: {}.", item.id);
  // A bag's contents follow it as rewards of their own, at any depth.
  if (const BackpackItemData* bag = item.backpackItemData.Get()) {
    for (const PersistentBoardItemData& inside : bag->items) GiveBack(inside);
  }
}
