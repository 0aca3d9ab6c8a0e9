#pragma once

#include <list>

#include "board_screen/board_presenter.h"
#include "board_screen/touch/item_drag_instance_controller.h"
#include "ui/ui_hold.h"

class BoardInputManagerModel;
class BoardView;
class BottomBarView;
class IPriorityTriggerManager;
class ItemDragModel;
class MirrorConfirmationModel;

// Shows every item that is dragged, or still landing.
class ItemDragController : public BoardPresenter {
 public:
  ItemDragController(ItemDragModel& model, const BoardInputManagerModel& input,
                     const MirrorConfirmationModel& mirror, BoardView& view,
                     const BottomBarView& bottomBar, BoardGrid& grid, BoardCells& cells,
                     ItemMoveViewPool& pool, const CellServices& services,
                     IPriorityTriggerManager& popupQueue);

  // The copy under the finger, if it was lifted from this cell; else null.
  BoardEntryVisualController* DraggedCopyOf(const BoardEntryModel& entry);

  void Enable() override;
  void Disable() override;

 private:
  void HandleDragStart(const Drag& drag);
  void HandleDragFinished(const Drag& drag);

  ItemDragModel& model_;
  const BoardInputManagerModel& input_;
  const MirrorConfirmationModel& mirror_;
  BoardView& view_;
  BoardGrid& grid_;
  BoardCells& cells_;
  ItemMoveViewPool& pool_;
  const CellServices& services_;
  IPriorityTriggerManager& popupQueue_;
  UIHold noPopups_;  // what he holds would hang over them
  std::list<ItemDragInstanceController> instances_;
  Drag asking_;  // a mirror lies where it was dropped until the player has answered
  Subscriptions subscriptions_;
};
