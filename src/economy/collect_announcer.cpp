/*
 * Announces collected items to whoever listens. Each method finds the item's record through
 * RecordOf and raises the event that fits the occasion, or none if there is no record.
 */
#include "economy/collect_announcer.h"

#include <utility>

#include "base/log.h"
#include "catalog/board_item_settings_provider.h"
#include "economy/rewards/reward_auto_collect.h"

void CollectAnnouncer::Collect(Vec3 origin, int itemId, bool autoCollect, RewardType type,
                               int boardId) {
  ItemRecord item = RecordOf(itemId, boardId);
  if (!item) return;
  // Items from orders have an event of their own, so listeners of the general one do not hear of
  // them.
  const auto& event = type == RewardType::Order ? OnOrderItemCollected : OnItemCollected;
  event.Raise({origin, std::move(item), autoCollect, type, boardId});
}

void CollectAnnouncer::Collect(Vec3 origin, const GenericRewardSettings& reward, RewardType type) {
  // A reward that names no board is looked up on board 0, not on the active one.
  Collect(origin, reward.GetRewardId(), RewardAutoCollectManager::AutoCollectEnabled(reward), type,
          reward.boardId.value_or(0));
}

void CollectAnnouncer::CollectReward(Vec3 origin, int itemId) {
  // Read once, so the lookup and the event name the same board.
  const int boardId = catalog_.ActiveBoardId();
  if (ItemRecord item = RecordOf(itemId, boardId)) {
    OnRewardItemCollected.Raise({.origin = origin, .item = std::move(item), .boardId = boardId});
  }
}

void CollectAnnouncer::SetbackCollect(Rect origin, const GenericSetbackSettings& setback) {
  if (ItemRecord item = RecordOf(setback.GetRewardId(), catalog_.ActiveBoardId())) {
    OnChoiceSetbackCollected.Raise(
        {origin, std::move(item), RewardAutoCollectManager::AutoCollectEnabled(setback)});
  }
}

// The reward is granted by now: a picture that is missing must not stop whoever has granted it.
ItemRecord CollectAnnouncer::RecordOf(int itemId, int boardId) const {
  // An id of 0 means there is no item and passes silently, while an unknown id is logged. Both
  // give an empty record, which callers have to check.
  if (itemId == 0) return nullptr;
  if (const ItemRecord* item = catalog_.GetItemsFromBoardId(boardId).Find(itemId)) return *item;
  LogError("Item {} was collected, but board {} does not know it.", itemId, boardId);
  return nullptr;
}
