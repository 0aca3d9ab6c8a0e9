/*
 * Decides what the end of a drag comes to: a move between two cells goes to Move, a tap to the
 * click manager. Move then tries the possible outcomes in a fixed order and leaves the work to the
 * rules, the merges and the movement. Opening and closing run the steps of their stage and then
 * raise their event.
 */
#include "board/board_model.h"

#include "board/active_board.h"
#include "board/board_visuals.h"
#include "board/flights/board_flights.h"
#include "board/input/board_item_click_manager.h"
#include "board/input/input_model.h"
#include "board/input/item_drag_model.h"
#include "board/moves/board_item_movement_manager_model.h"
#include "board/moves/mergeable_item_manager_model.h"

BoardModel::BoardModel(BoardGrid& grid, const BoardActions& actions, BoardSteps& steps,
                       const ActiveBoardChangeNotifier& activeBoard,
                       const ISettings<BoardConfigSettings>& config, const InputModel& pointer,
                       BoardInputManagerModel& input, BoardItemClickManager& clicks,
                       ItemDragModel& drag, const ItemRules& rules,
                       MergeableItemManagerModel& merges, BoardItemMovementManagerModel& movement,
                       BoardFlights& flights)
    : grid_(grid),
      actions_(actions),
      steps_(steps),
      activeBoard_(activeBoard),
      config_(config),
      pointer_(pointer),
      clicks_(clicks),
      drag_(drag),
      rules_(rules),
      merges_(merges),
      movement_(movement),
      flights_(flights) {
  // Stands before the subscription that ends the drag, because HandleDragEnd still asks drag_
  // whether the item had begun to move.
  subscriptions_ += input.OnDragEnd.Subscribe([this](const DragEnd& drop) { HandleDragEnd(drop); });
  // On its own, so that the item leaves the finger whatever the drop has thrown.
  subscriptions_ +=
      input.OnDragEnd.Subscribe([this](const DragEnd& drop) { drag_.HandleDragEnd(drop); });
}

BoardEntryModel* BoardModel::LastChangedEntry() const { return actions_.LastChangedEntry(); }

bool BoardModel::UseAlternativeBoardEntryBackground() const {
  return config_->useAlternativeBoardEntryBackground || activeBoard_.IsAlt();
}

void BoardModel::Move(BoardEntryModel& origin, BoardEntryModel& destination) {
  const BoardItemModel* item = origin.Item();
  // An empty origin, a locked item and an obstacle cannot be moved, so the drop does nothing.
  if (!item || item->IsLocked() || item->IsObstacle()) return;
  if (!destination.HasItem()) {
    movement_.Move(origin, destination);
    return;
  }
  // Rules for using one item on another come before merging; once they have answered the drop,
  // nothing else may happen to it.
  if (destination.Item()->IsObstacle() || rules_.AnswerDrop(origin, destination)) return;

  // Taken before the merge and asked after it: a merge can set off listeners that load another
  // board, and then there is no origin left to push from.
  const EntryWay way{origin, destination};
  if (!merges_.Merge(origin, destination) && way.origin) movement_.TryToPush(origin, destination);
}

void BoardModel::Open() {
  // Set before the steps and the event, so that both find IsOpen() true already; Close does the
  // same with false.
  isOpen_ = true;
  Run(BoardStage::Open);
  OnOpened.Raise();
}

void BoardModel::Close() {
  isOpen_ = false;
  Run(BoardStage::Close);
  OnClosed.Raise();
}

void BoardModel::SetBoardMeasurements() {
  // Both lengths start at the cell {0, 0}: one goes to its neighbour, the other to the far corner,
  // which is {8, 6} with 9 rows and 7 columns.
  const auto distanceTo = [this](Vec2Int position) {
    return Length(grid_.At(position).WorldPosition() - grid_.At({0, 0}).WorldPosition());
  };
  flights_.SetBoardMeasurements(
      {distanceTo({0, 1}), distanceTo({grid_.Rows() - 1, grid_.Columns() - 1})});
}

void BoardModel::HandleDragEnd(const DragEnd& drop) {
  // The ends are dereferenced unasked, so isValidMovement must mean that both are there. A drag
  // that ends in its own cell falls through and may still count as a click.
  if (drop.isValidMovement && drop.start != drop.end && drag_.IsItemMovementStarted()) {
    Move(*drop.start, *drop.end);
  } else if ((drop.isValidMovement || drop.isValidClick) && pointer_.IsPossibleClick()) {
    clicks_.HandleClick(drop.start);
  }
}

void BoardModel::Run(BoardStage stage) {
  // The visit carries no board data, so steps of Open and Close must not count on `data`.
  steps_.Run(stage, {.boardId = activeBoard_.ActiveBoard(), .isFirstLoad = false});
}
