#pragma once

#include "board_screen/cells/board_entry_visual_controller.h"
#include "board_screen/flights/item_move_view.h"

// The item of a cell, with all its marks, in a flying view.
class FlyingItem {
 public:
  FlyingItem(ItemMoveViewPool& pool, BoardEntryModel& entry, const CellServices& services)
      : view_(pool.Take()), copy_(entry, view_->Entry(), services) {}
  ~FlyingItem() {
    if (view_.get_deleter().view) copy_.ClearItem();
  }

  ItemMoveView& View() const { return *view_; }
  BoardEntryVisualController& Copy() { return copy_; }

 private:
  FlyingView view_;
  ItemDragBoardEntryController copy_;
};
