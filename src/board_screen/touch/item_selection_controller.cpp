/*
 * Keeps the selection frame in step with the selection, the drags and the sales. ShowOn either
 * frames a cell or hides the frame, so callers may pass whatever is selected, even nothing. The
 * frame goes when an item lifts off or is sold, and comes back when a moved item's drag is over.
 */
#include "board_screen/touch/item_selection_controller.h"

#include "board/cells/board_item_model.h"
#include "board/input/item_drag_model.h"
#include "board/input/item_selection_model.h"
#include "board/sale/item_sale_manager_model.h"
#include "board_screen/board_view.h"
#include "board_screen/cells/board_entry_view.h"
#include "board_screen/touch/item_selection_indicator_ui_view.h"

void ItemSelectionController::Enable() {
  subscriptions_ +=
      selection_.OnEntrySelected.Subscribe([this](const EntryRef& entry) { ShowOn(entry.Get()); });
  // Only once the item moves: the frame would flicker under a finger that keeps tapping.
  subscriptions_ += drags_.OnDragStart.Subscribe([this](const Drag& drag) {
    // Assigning drops the subscription to the previous drag, so just the latest one can hide the
    // frame.
    lift_ = drag->OnDragStart.Subscribe([this](const EntryRef&) { Hide(); });
  });
  subscriptions_ += drags_.OnDisableDragInstance.Subscribe([this](const DragEnd&) {
    if (drags_.IsItemMovementStarted()) ShowOn(selection_.SelectedEntry());
  });
  subscriptions_ += sale_.OnItemSold.Subscribe([this](const EntryRef&, int) { Hide(); });
  // Something may have been selected before this listened, and no event would tell of it.
  ShowOn(selection_.SelectedEntry());
}

void ItemSelectionController::Disable() {
  subscriptions_.Drop();
  // This one is kept outside the collection, so it has to be dropped separately.
  lift_ = {};
  Hide();
}

void ItemSelectionController::ShowOn(const BoardEntryModel* entry) {
  // A cell that is empty, or whose item is hidden, gets no frame.
  if (!entry || !entry->HasItem() || entry->Item()->IsHidden()) return Hide();
  BoardEntryView& cell = view_.GetEntryByPosition(entry->Position());
  view_.BringToFront(cell);
  view_.ItemSelectionView().ShowOn(cell.Pivot(CellPivot::Underlay));
}

void ItemSelectionController::Hide() { view_.ItemSelectionView().Hide(); }
