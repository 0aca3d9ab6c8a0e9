/*
 * Answers a sale with the hide clip and its undoing with the show clip, on the cell that the event
 * names, unless that cell is held.
 */
#include "board_screen/cells/item_sale_controller.h"

#include "board/cells/board_item_model.h"
#include "board/sale/item_sale_manager_model.h"
#include "board_screen/cells/board_cells.h"
#include "board_screen/cells/board_entry_view.h"

static Routine ItemHideRoutine(BoardEntryController& cell, int itemId) {
  cell.ShowFormerItem(itemId);
  co_await cell.View().Play(BoardEntryView::kHideAnimation);
}

void ItemSaleController::Enable() {
  subscriptions_ += sale_.OnItemSold.Subscribe([this](const EntryRef& entry, int) {
    BoardEntryController* cell = cells_.GetControllerByModel(entry);
    const BoardItemModel* sold = sale_.CurrentSoldItem();
    // The id is passed by value, so the routine needs no sold item later, when the cell's model
    // may already be empty.
    if (cell && sold && !cell->IsHeld()) cell->Perform(ItemHideRoutine(*cell, sold->Id()));
  });
  subscriptions_ += sale_.OnSaleUndone.Subscribe([this](const EntryRef& entry, int) {
    BoardEntryController* cell = cells_.GetControllerByModel(entry);
    if (cell && !cell->IsHeld()) cell->View().Play(BoardEntryView::kShowAnimation);
  });
}
