/*
 * Lays items on a cell and takes them off, passing the item's record between its model and the
 * saved cell.
 */
#include "board/cells/board_entry_model.h"

#include <utility>

BoardItemModel& BoardEntryModel::SetItem(std::unique_ptr<BoardItemModel> item) {
  ClearItem();
  BoardItemModel& laid = *item;
  data_.item = std::move(laid.ownData_);
  item_ = std::move(item);
  // Comes last, so the parts start when the item and its record are on the cell.
  laid.Initialize();
  return laid;
}

std::unique_ptr<BoardItemModel> BoardEntryModel::ClearItem() {
  if (!item_) return nullptr;
  item_->Disable();
  item_->ownData_ = std::move(data_.item);
  return std::move(item_);
}

void BoardEntryModel::SetInteractable(bool isInteractable) {
  if (std::exchange(isInteractable_, isInteractable) != isInteractable) {
    OnInteractableStateChanged.Raise();
  }
}
