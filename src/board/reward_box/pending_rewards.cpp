/*
 * Moves owed items from the save into the main board's reward box when that board is entered or
 * the catalog changes, leaving ids still unknown.
 */
#include "board/reward_box/pending_rewards.h"

#include <algorithm>
#include <iterator>

#include "board/reward_box/reward_inventory_model.h"
#include "catalog/board_item_settings_provider.h"
#include "toolkit/ids.h"

void PendingRewards::Initialize() {
  catalogChanges_ = catalog_.OnUpdate.Subscribe([this] { HandOver(); });
}

void PendingRewards::HandOver() {
  constexpr int kMainBoard = 0;
  if (!IsMainBoard(catalog_.ActiveBoardId())) return;
  const auto exists = [this](int id) { return catalog_.Find(id) != nullptr; };
  std::vector<int> due;
  std::ranges::copy_if(data_.itemIds, std::back_inserter(due), exists);
  // Cleared before queueing, whose events could otherwise hand the same ids over twice.
  std::erase_if(data_.itemIds, exists);
  for (const int id : due) (void)rewardBox_.QueueItem(kMainBoard, id, true, RewardSource::Shop);
}
