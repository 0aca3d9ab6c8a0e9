#pragma once

#include <optional>

#include "board/input/item_drag_instance_model.h"
#include "board_screen/flights/flying_item.h"
#include "ui/ui_hold.h"

class BoardCells;
class BoardEntryController;
class BoardGrid;

// One drag on the screen: the item leaves its cell, follows the finger, and lands, merges or goes
// into the storage.
class ItemDragInstanceController {
 public:
  ItemDragInstanceController(Drag drag, BoardGrid& grid, BoardCells& cells, ItemMoveViewPool& pool,
                             const CellServices& services, float boardScale);

  const Drag& Instance() const { return drag_; }
  BoardEntryVisualController* Copy() { return flying_ ? &flying_->Copy() : nullptr; }

  void Land();  // the drag is over: the cell takes the item back

 private:
  void Lift(BoardEntryModel& start);
  void HandleDragEnd(const DragEnd& drop);
  void Await(const BoardEntryModel* entry);
  Routine FollowModel();
  Routine Merge(Ref<BoardEntryController> cell);
  Routine GiveWay();
  Routine VanishIntoStorage();

  const Drag drag_;
  BoardGrid& grid_;
  BoardCells& cells_;
  ItemMoveViewPool& pool_;
  const CellServices& services_;
  const float boardScale_;

  std::optional<FlyingItem> flying_;
  Ref<BoardItemModel> item_;
  UIHold cell_;             // the one in which the model has the item
  bool isPutBack_ = false;  // a tap, with a finger that has slipped a little
  UniqueCoroutine routine_;
  Subscriptions subscriptions_;
};
