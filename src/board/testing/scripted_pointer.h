#pragma once

#include <cmath>
#include <functional>
#include <utility>

#include "board/cells/board_grid.h"
#include "board/input/board_pointer.h"

// A finger on a board that no screen shows. Cells are squares from the screen's top left corner.
class ScriptedPointer : public IBoardPointer {
 public:
  static constexpr float kCellSize = 142;
  static constexpr Vec2Int kStorageButton = {10, 0};  // where such a cell would be

  ScriptedPointer(BoardGrid& grid, std::function<void()> nextFrame)
      : grid_(grid), nextFrame_(std::move(nextFrame)) {}

  static Vec2 MiddleOf(Vec2Int cell) { return Vec2{cell.y + 0.5f, cell.x + 0.5f} * kCellSize; }

  void Press(Vec2Int cell) {
    state_.wasPressed = true;
    state_.touchCount = 1;
    MoveTo(cell);
    nextFrame_();  // now it is a drag
  }
  void MoveTo(Vec2Int cell) {  // also off the board
    cell_ = cell;
    nextFrame_();
  }
  void SetTouchCount(int fingers) {
    state_.touchCount = fingers;
    nextFrame_();
  }
  void Release() {
    state_.wasReleased = true;
    SetTouchCount(0);
  }

  void Tap(Vec2Int cell) {
    Press(cell);
    Release();
  }
  void Drag(Vec2Int from, Vec2Int to) {  // the item is still landing when it returns
    Press(from);
    MoveTo(to);
    Release();
  }

  BoardPointerState Read() override {
    BoardPointerState now = std::exchange(state_, {.touchCount = state_.touchCount});
    now.entry = grid_.Find(cell_);
    // In the whole game the cells have their own places, and a drag is kept inside the board.
    now.position = now.entry ? FlightToScreen(now.entry->WorldPosition()) : MiddleOf(cell_);
    now.isOverInventoryButton = cell_ == kStorageButton;
    return now;
  }

 private:
  BoardGrid& grid_;
  const std::function<void()> nextFrame_;
  BoardPointerState state_;
  Vec2Int cell_ = {-1, -1};
};
