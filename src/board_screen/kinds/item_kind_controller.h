#pragma once

#include <memory>
#include <vector>

#include "base/event.h"
#include "board/cells/board_item_model.h"
#include "board_screen/cells/board_entry_view.h"
#include "board_screen/cells/board_entry_visual_controller.h"
#include "board_screen/cells/cell_effect_view.h"
#include "board_screen/cells/cell_services.h"

// Shows what one kind of item adds to a cell, and follows its model. It lives for as long as the
// cell shows that item; the cell hides all effects afterwards.
class ItemKindController {
 public:
  ItemKindController(BoardEntryVisualController& cell, BoardItemModel& item)
      : cell_(cell), view_(cell.View()), services_(cell.Services()), item_(item) {}
  virtual ~ItemKindController() = default;

  virtual void Enable() = 0;
  virtual void SyncView() {}
  virtual void Disable() {}  // for what must not be lost when the cell is cleared

 protected:
  // Null once the item has ended: its cell may hear of that later.
  template <class T>
  T* PartOfItem() const {
    return item_ ? item_->Part<T>() : nullptr;
  }

  BoardEntryVisualController& cell_;
  BoardEntryView& view_;
  const CellServices& services_;
  Ref<BoardItemModel> item_;
  Subscriptions subscriptions_;
};

std::vector<std::unique_ptr<ItemKindController>> MakeKindControllers(
    BoardEntryVisualController& cell, BoardItemModel& item, const CellLook& look);
