/*
 * Answers the board's questions by walking through the open orders at each call, so nothing here
 * has to be kept up to date. Most questions go through one lookup, which finds an order's progress
 * entry for an item.
 */
#include "orders/board_entry_quest_category_manager_model.h"

#include "options/game_global_settings.h"
#include "orders/open_orders.h"

// Null when the order is delivered or doesn't ask for the item.
static const ObjectiveProgressEntry* WishFor(const IOrderModel& order, int itemId) {
  return order.IsDelivered() ? nullptr : order.Progress().Find(itemId);
}

bool BoardEntryQuestCategoryManagerModel::IsItemTracked(int itemId) const {
  for (const auto& order : orders_.list) {
    if (WishFor(*order, itemId)) return true;
  }
  return false;
}

bool BoardEntryQuestCategoryManagerModel::IsCompleteOrderItem(int itemId) const {
  for (const auto& order : orders_.list) {
    // The whole order has to be complete; that this item is there in full is not enough.
    if (WishFor(*order, itemId) && order->IsProgressComplete()) return true;
  }
  return false;
}

bool BoardEntryQuestCategoryManagerModel::IsPartialOrderItem(int itemId) const {
  for (const auto& order : orders_.list) {
    const ObjectiveProgressEntry* wish = WishFor(*order, itemId);
    // The first unfinished order that wants the item decides, even if a later one has progress on
    // it.
    if (wish && !order->IsProgressComplete()) return wish->current > 0;
  }
  return false;
}

bool BoardEntryQuestCategoryManagerModel::IsItemTrackedFromOrderInProgress(int itemId) const {
  using Items = GameGlobalSettings::ItemSettings;
  for (const auto& order : orders_.list) {
    if (order->IsDelivered()) continue;
    for (const auto& [wantedId, wish] : order->Progress()) {
      const bool isSameFamily = Items::GetItemFamily(wantedId) == Items::GetItemFamily(itemId);
      // Ids rise with the level within a family, so 101002 can still be merged up to a wanted
      // 101004, but not the other way round.
      if (isSameFamily && itemId < wantedId && !wish.IsComplete()) return true;
    }
  }
  return false;
}

MergeOutlook BoardEntryQuestCategoryManagerModel::EvaluatePossibleMergeResult(int itemId) const {
  for (const auto& order : orders_.list) {
    // Merging yields the next level, whose id is one higher: 101003 leads to 101004.
    const ObjectiveProgressEntry* wish = WishFor(*order, itemId + 1);
    if (!wish) continue;
    // The first order that wants the result decides; if it has enough, later orders are not asked.
    if (wish->IsComplete()) return {};
    return {.isWanted = true, .completesOrder = order->MissingItems().size() == 1};
  }
  return {};
}

OrderedSet<int> BoardEntryQuestCategoryManagerModel::GetIncompleteActiveOrderItemIds() const {
  OrderedSet<int> missing;
  for (const auto& order : orders_.list) {
    if (order->IsDelivered()) continue;
    for (const auto& [itemId, wish] : order->Progress()) {
      if (!wish.IsComplete()) missing.Add(itemId);
    }
  }
  return missing;
}
