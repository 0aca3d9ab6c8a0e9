/*
 * Answers three separate questions about convenient orders: whether the interval has run out,
 * whether there is room for one more, and which items on the board qualify. The interval runs on
 * the UTC clock and its start is kept in the order data, while the age of an item is measured in
 * play time. Asking IsDue does not begin a new interval; only StartInterval does.
 */
#include "orders/kinds/convenient_order_item_tracker_model.h"

#include <algorithm>

#include "analytics/local_analytics.h"
#include "board/cells/board_grid.h"
#include "catalog/board_item_type.h"
#include "economy/unlocks/feature_unlocks.h"
#include "orders/kinds/convenient_order_settings.h"
#include "orders/order_data.h"
#include "toolkit/clocks.h"

bool ConvenientOrderItemTrackerModel::IsDue() const {
  const TimeSpan passed = clock_.UtcNow() - data_.convenientOrdersData.lastIntervalTriggered;
  // A clock set back makes the difference negative. Without this case nothing would be due until
  // the clock had caught up again.
  const bool wasClockSetBack = passed < TimeSpan();
  return wasClockSetBack || passed.TotalSeconds() >= settings_->triggerInterval;
}

bool ConvenientOrderItemTrackerModel::HasRoom() const {
  const OrderRecords& open = data_.activeOrders.At(OrderType::ConvenientOrder);
  return std::ssize(open) < settings_->maxOrdersAtOneTime;
}

void ConvenientOrderItemTrackerModel::StartInterval() {
  data_.convenientOrdersData.lastIntervalTriggered = clock_.UtcNow();
}

std::vector<int> ConvenientOrderItemTrackerModel::TrackAvailableItems() const {
  if (!settings_->isEnabled || !unlocks_.IsConvenientOrdersEnabled()) return {};
  std::vector<const BoardItemModel*> items;
  for (const BoardEntryModel& cell : grid_) {
    if (cell.HasItem() && Qualifies(*cell.Item())) items.push_back(cell.Item());
  }
  // Items created at the same moment keep the order of the grid. Two items with the same id both
  // stay in the list.
  std::stable_sort(items.begin(), items.end(), [](const auto* a, const auto* b) {
    return a->InGameTimeCreated() < b->InGameTimeCreated();
  });
  std::vector<int> itemIds;
  for (const BoardItemModel* item : items) itemIds.push_back(item->Id());
  return itemIds;
}

bool ConvenientOrderItemTrackerModel::Qualifies(const BoardItemModel& item) const {
  const auto settings = settings_.Value();
  if (!item.IsFree() || !IsOrderItem(item.ItemType())) return false;
  if (item.Level() <= settings->levelMinFilter) return false;
  for (const ConvenientOrderCategoryFilterSettings& filter : settings->categoryFilter) {
    if (filter.categoryId == item.CategoryId()) return false;
  }
  for (const ConvenientOrderItemFilterSettings& filter : settings->itemFilter) {
    if (filter.itemId == item.Id()) return false;
  }
  const long long secondsOnBoard = playTime_.TotalTimePlayed() - item.InGameTimeCreated();
  // The limit itself is not enough: with a minimum of 300, an item of 300 seconds fails and one of
  // 301 passes.
  return settings->minimumOrderShowTimePerItem < static_cast<float>(secondsOnBoard);
}
