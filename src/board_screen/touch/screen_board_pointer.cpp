/*
 * Condenses the platform's touch input into one state: a steadied position, press and release
 * flags, and the entry or storage button found there. The constructor hands this object to the
 * input model as its pointer. Between calls, Read remembers only whether the finger has left its
 * starting place.
 */
#include "board_screen/touch/screen_board_pointer.h"

#include "board/cells/board_grid.h"
#include "board/input/input_model.h"
#include "board_screen/cells/board_entry_view.h"
#include "hud/view/bottom_bar_view.h"
#include "platform/engine/input/input.h"

ScreenBoardPointer::ScreenBoardPointer(const Input& input, InputModel& model, BoardGrid& grid,
                                       const BottomBarView& bottomBar)
    : input_(input), grid_(grid), storageSlot_(bottomBar.StorageSlot()) {
  model.SetPointer(this);
}

BoardPointerState ScreenBoardPointer::Read() {
  BoardPointerState state = {.position = input_.PointerPlace(),
                             .touchCount = static_cast<int>(input_.Fingers().size())};
  const Finger* finger = input_.Pointer();
  if (!finger) return state;  // a frame without a finger searches nothing

  state.position = SteadyPlaceOf(*finger);
  state.wasPressed = finger->phase == FingerPhase::Began;
  state.wasReleased = finger->phase == FingerPhase::Ended;
  // The search uses the steadied place, so a trembling finger cannot slip onto the neighbouring
  // cell.
  const Object* touched = input_.ObjectAt(state.position);
  if (!touched) return state;
  if (const auto* cell = touched->Get<BoardEntryView>()) {
    state.entry = grid_.Find(cell->BoardPosition());
    state.mayClick = !finger->isEcho;
  }
  state.isOverInventoryButton = storageSlot_ && touched->IsBelow(*storageSlot_);
  return state;
}

// No finger holds quite still, and the rules lift an item at the least move.
Vec2 ScreenBoardPointer::SteadyPlaceOf(const Finger& finger) {
  // A finger that lands at x 100 and drifts to 110 is still reported at 100. At 115 it is reported
  // as it is, and stays so even if it returns to 105, until the next Began.
  constexpr float kTremble = 14;
  if (finger.phase == FingerPhase::Began) hasLeftItsStart_ = false;
  if (Length(finger.at - finger.start) > kTremble) hasLeftItsStart_ = true;
  return hasLeftItsStart_ ? finger.at : finger.start;
}
