/*
 * Shows the drag that merges two entries and makes way for the player's own. While a finger drags,
 * a watch hides the hand as soon as the finger leaves the entry it began on; the end of the drag
 * brings the hand back, and a successful merge stops it.
 */
#include "hints/view/merge_animation_helper.h"

#include "board/input/input_model.h"
#include "board/input/item_drag_model.h"
#include "board/moves/mergeable_item_manager_model.h"

void MergeAnimationHelper::StartAnimation(BoardEntryModel& start, BoardEntryModel& end,
                                          bool loops) {
  // Asking again for the pair already shown must not throw the hand back to its start.
  if (IsRunning() && start_.Get() == &start && end_.Get() == &end) return;
  start_ = start;
  end_ = end;
  loops_ = loops;
  Restart();
  Listen();
}

void MergeAnimationHelper::StopAnimation() {
  StopHand();
  watch_.Stop();
  // Without this, the end of a later drag would start the hand again.
  whileShown_.Drop();
}

void MergeAnimationHelper::Listen() {
  whileShown_.Drop();
  whileShown_ += drags_.OnDragStart.Subscribe(
      [this](const Drag& drag) { watch_.Start(HideWhenFingerLeaves(drag->DragStartEntry())); });
  whileShown_ += drags_.OnDragFinished.Subscribe([this](const Drag&) {
    watch_.Stop();
    if (!IsRunning()) Restart();
  });
  whileShown_ += merges_.OnMergeSuccessful.Subscribe([this](const EntryWay&) { StopHand(); });
}

void MergeAnimationHelper::Restart() {
  if (!start_ || !end_) return;
  StartHand(start_->WorldPosition(), end_->WorldPosition(), loops_, CanvasId::UIParticles);
}

Routine MergeAnimationHelper::HideWhenFingerLeaves(EntryRef entry) {
  while (input_.CurrentEntryRaycast() == entry.Get()) co_await NextFrame();
  StopHand();
}
