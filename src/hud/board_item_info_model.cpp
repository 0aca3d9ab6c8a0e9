/*
 * Follows the board's selection and sales, and raises one event whenever the info panel should
 * look again. The item is remembered apart from the selection, so it can be cleared here while the
 * cell itself stays selected.
 */
#include "hud/board_item_info_model.h"

#include "board/board.h"
#include "board/cells/board_entry_model.h"
#include "board/cells/board_item_model.h"
#include "board/input/item_selection_model.h"
#include "board/sale/item_sale_manager_model.h"
#include "items/generators/auto_source_item_model.h"
#include "items/generators/manual_source_item_model.h"

void BoardItemInfoModel::Initialize() {
  const auto update = [this](const auto&...) { UpdateSelection(); };
  subscriptions_ += board_.OnClosed.Subscribe([this] {
    // Closing the board while a sale can still be undone drops the item.
    if (sales_.CanUndoSale()) ClearSelection();
  });
  subscriptions_ +=
      selection_.OnEntrySelected.Subscribe([this](const EntryRef& entry) { Select(entry.Get()); });
  subscriptions_ += sales_.OnItemSold.Subscribe(update);
  subscriptions_ += sales_.OnSaleUndone.Subscribe(update);
  subscriptions_ += sales_.OnSaleUndoStateChanged.Subscribe(update);
}

BoardItemModel* BoardItemInfoModel::SelectedItem() const { return selected_.Get(); }

bool BoardItemInfoModel::IsDarkCellSelected() const {
  // Asks the selection and not selected_, because Select stores a hidden item as null.
  const BoardEntryModel* entry = selection_.SelectedEntry();
  return entry && entry->HasItem() && entry->Item()->IsHidden();
}

// An event that ends collects what lies around, and the player may look at something else.
void BoardItemInfoModel::HandleCollected(const BoardEntryModel* entry) {
  if (entry == selection_.SelectedEntry()) ClearSelection();
}

void BoardItemInfoModel::HandleChargeCountChanged(const BaseSourceItemModel* source) {
  const BoardEntryModel* entry = selection_.SelectedEntry();
  // The remembered item must still be there and its cell must still hold something; chests are
  // passed over.
  if (!entry || !entry->HasItem() || !selected_ || selected_->IsChest()) return;
  // The change matters if it comes from one of the selected item's own sources, manual or
  // automatic.
  if (source == selected_->Part<ManualSourceItemModel>() ||
      source == selected_->Part<AutoSourceItemModel>()) {
    UpdateSelection();
  }
}

void BoardItemInfoModel::Select(const BoardEntryModel* entry) {
  BoardItemModel* item = entry ? entry->Item() : nullptr;
  // A hidden item counts as none, yet the event is raised all the same.
  selected_ = item && !item->IsHidden() ? item : nullptr;
  UpdateSelection();
}
