/*
 * Reads the pointer once a frame and turns it into events. A press on a cell leads from Up to
 * Pressed, a later frame to Dragging, and a release back to Up, ending the drag or raising a
 * click.
 */
#include "board/input/input_model.h"

#include <utility>

#include "options/game_global_settings.h"
#include "toolkit/clocks.h"

using BoardInput = GameGlobalSettings::BoardInputSettings;

bool InputModel::IsPossibleClick() const {
  return current_.mayClick && time_.Time() < dragStartTime_ + BoardInput::CLICK_TIME_TOLERANCE;
}

float InputModel::TimeSinceLastInteraction() const {
  return static_cast<float>(time_.Time() - interactionTime_);
}

Routine InputModel::ReadEveryFrame() {
  while (true) {
    if (pointer_) Step();
    co_await NextFrame();
  }
}

void InputModel::Step() {
  const BoardPointerState previous = std::exchange(current_, pointer_->Read());
  constexpr int kMostTouches =
      GameGlobalSettings::InputSettings::MAXIMUM_ALLOWED_TOUCH_WHEN_DRAGGING;
  const bool isNewTouch = current_.touchCount != previous.touchCount;
  // This does not change state_, so the release of a running drag raises OnDragEnd once more.
  // Listeners have to cope with two ends.
  if (isNewTouch && current_.touchCount > kMostTouches) OnDragEnd.Raise({});

  if (current_.wasPressed && current_.entry) {
    pressTime_ = time_.Time();
    pressedEntry_ = current_.entry;
    if (state_ == State::Up) state_ = State::Pressed;
  } else if (current_.wasReleased) {
    Release(previous);
  } else if (state_ == State::Pressed &&
             time_.Time() > pressTime_ + BoardInput::DRAG_TIME_THRESHOLD) {
    StartDrag();
  }
}

void InputModel::StartDrag() {
  state_ = State::Dragging;
  dragStartTime_ = time_.Time();
  if (pressedEntry_) OnDragStart.Raise(pressedEntry_);
  NoteInteraction();
}

void InputModel::Release(const BoardPointerState& previous) {
  if (std::exchange(state_, State::Up) == State::Dragging) {
    if (current_.isOverInventoryButton) OnDragEndToInventory.Raise();
    OnDragEnd.Raise(current_.entry);
  } else {
    // A click needs the same cell in this frame and the one before. Otherwise it is raised with no
    // cell, and still counts as an interaction.
    const bool isClick = current_.mayClick && current_.entry == previous.entry;
    OnClick.Raise(isClick ? current_.entry : EntryRef());
  }
  NoteInteraction();
}

void InputModel::NoteInteraction() {
  interactionTime_ = time_.Time();
  OnInteraction.Raise();
}
