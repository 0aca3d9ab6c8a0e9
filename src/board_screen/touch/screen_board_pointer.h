/*
 * Declares the board's pointer as read from the platform's touch input.
 */
#pragma once

#include "board/input/board_pointer.h"

class BoardGrid;
class BottomBarView;
class Input;
class InputModel;
class Object;
struct Finger;

// Tells the board's rules what lies under the finger.
class ScreenBoardPointer : public IBoardPointer {
 public:
  ScreenBoardPointer(const Input& input, InputModel& model, BoardGrid& grid,
                     const BottomBarView& bottomBar);

  BoardPointerState Read() override;

 private:
  Vec2 SteadyPlaceOf(const Finger& finger);

  const Input& input_;
  BoardGrid& grid_;
  Ref<Object> storageSlot_;
  // Reset when Read sees a finger's Began phase; until then it keeps the value from the touch
  // before.
  bool hasLeftItsStart_ = false;
};
