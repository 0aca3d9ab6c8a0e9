#pragma once

#include "base/geometry.h"
#include "base/ref.h"

class BoardEntryModel;

// The mouse or the first finger, in one frame.
struct BoardPointerState {
  Vec2 position;  // pixels of the screen
  bool wasPressed = false;
  bool wasReleased = false;
  bool mayClick = true;  // false: it was meant for what lay there before
  int touchCount = 0;
  Ref<BoardEntryModel> entry;  // the cell under it, unless something lies above that
  bool isOverInventoryButton = false;
};

// The screen says what lies under the pointer. It is asked once in every frame, also while the
// board is closed: a touch anywhere shows that the player is not idle.
class IBoardPointer : public Referable {
 public:
  virtual ~IBoardPointer() = default;
  virtual BoardPointerState Read() = 0;
};
