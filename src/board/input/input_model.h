#pragma once

#include "base/coroutine_runner.h"
#include "base/event.h"
#include "board/cells/board_entry_model.h"
#include "board/input/board_pointer.h"

class ITimeProvider;

// Turns the pointer into clicks and drags on cells; it knows nothing of items. A press becomes a
// drag a frame later, so nearly every tap is a short drag.
class InputModel {
 public:
  InputModel(ICoroutineRunner& runner, const ITimeProvider& time) : time_(time), routine_(runner) {}

  void Initialize() { routine_.Start(ReadEveryFrame()); }
  Ref<IBoardPointer> Pointer() const { return pointer_; }
  void SetPointer(Ref<IBoardPointer> pointer) { pointer_ = pointer; }

  Vec2 TouchPosition() const { return current_.position; }
  BoardEntryModel* CurrentEntryRaycast() const { return current_.entry.Get(); }
  bool IsOverInventoryButton() const { return current_.isOverInventoryButton; }
  bool IsPossibleClick() const;  // the last drag has only just begun
  float TimeSinceLastInteraction() const;

  Event<EntryRef> OnClick;  // on a cell or on none
  Event<EntryRef> OnDragStart;
  Event<> OnDragEndToInventory;  // right before OnDragEnd
  Event<EntryRef> OnDragEnd;     // over a cell or over none
  Event<> OnInteraction;

 private:
  enum class State { Up, Pressed, Dragging };

  Routine ReadEveryFrame();
  void Step();
  void StartDrag();
  void Release(const BoardPointerState& previous);
  void NoteInteraction();

  const ITimeProvider& time_;
  Ref<IBoardPointer> pointer_;
  BoardPointerState current_;
  State state_ = State::Up;
  double pressTime_ = 0;
  EntryRef pressedEntry_;  // a quick finger has left it by the time its drag starts
  double dragStartTime_ = 0;
  double interactionTime_ = 0;
  UniqueCoroutine routine_;
};
