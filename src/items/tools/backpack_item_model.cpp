/*
 * Keeps the contents of a bag and decides what may go in. The model works through a reference on
 * the list in the item's persistent data, so an add or a retrieval changes that data at once.
 * CanAddItem guards AddItem, while RefuseDrop picks the toast for a drop.
 */
#include "items/tools/backpack_item_model.h"

#include <algorithm>
#include <utility>

#include "board/cells/board_item_model.h"
#include "catalog/board_item_settings.h"
#include "items/accelerators/source_accelerator_item_model.h"
#include "ui/toast_notification_type.h"

std::optional<int> BackpackSettings::SlotsOf(const BoardItemSettings& item) const {
  const auto size = std::ranges::find(slots, item.level, &BackpackSlotSettings::level);
  if (item.CategoryId() != general.itemFamily || size == slots.end()) return {};
  return size->slots;
}

const std::vector<PersistentBoardItemData>& ContentsOf(const PersistentBoardItemData& item) {
  static const std::vector<PersistentBoardItemData> kNothing;
  return item.backpackItemData.IsThere() ? item.backpackItemData->items : kNothing;
}

int ShownIdOf(const PersistentBoardItemData& item) {
  return ContentsOf(item).empty() ? item.id : ContentsOf(item).front().id;
}

// The item must already have backpackItemData, since it is dereferenced here.
BackpackItemModel::BackpackItemModel(BoardItemModel& item, const BackpackSettings& settings)
    : item_(item),
      items_(item.PersistentData().backpackItemData->items),
      slots_(settings.SlotsOf(item.Settings())) {}

// A bag that the settings do not know counts as full, as its limit is then its own count.
bool BackpackItemModel::CanAddItem(const PersistentBoardItemData& item) const {
  if (IsFull() || item.bubbleItemData.IsThere() || item.backpackItemData.IsThere()) return false;
  return !HasItem() || ItemIdInside() == item.id;
}

// Taken by value: an item that is moved in and refused is lost, so ask CanAddItem first.
void BackpackItemModel::AddItem(PersistentBoardItemData item) {
  if (CanAddItem(item)) items_.insert(items_.begin(), std::move(item));
}

std::optional<PersistentBoardItemData> BackpackItemModel::RetrieveItem() {
  if (!HasItem()) return {};
  PersistentBoardItemData top = std::move(items_.front());
  items_.erase(items_.begin());
  return top;
}

std::optional<ToastNotificationType> BackpackItemModel::RefuseDrop(
    const BoardItemModel& dragged) const {
  using enum ToastNotificationType;
  if (&dragged == &item_) return {};
  // Comes before the check for room, so a full bag of bolts answers a firefly with
  // BackpackIncompatibleItem.
  if (HasItem() && ItemIdInside() != dragged.Id()) return BackpackIncompatibleItem;
  if (IsFull()) return BackpackIsFull;
  if (IsActiveAccelerator(dragged)) return AcceleratorActive;
  return {};
}
