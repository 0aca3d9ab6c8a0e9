/*
 * Turns the announcement of a mergeable pair into one of two hints: the items nudge towards each
 * other, or a hand moves from one to the other. Both controllers listen between Enable and
 * Disable, and ask the indicator manager when a pair comes whether their kind of hint is on.
 */
#include "hints/view/merge_hint_controllers.h"

#include "board/input/item_drag_model.h"
#include "board_screen/board_controller.h"
#include "board_screen/cells/board_cells.h"
#include "board_screen/touch/item_drag_controller.h"
#include "hints/helper_indicator_manager.h"
#include "hints/mergeable_helper_model.h"
#include "hints/view/indicator_hand_controller.h"

void MergeableHelperBounceAnimationController::Enable() {
  whileOpen_ += merges_.OnHelperAnimationStart.Subscribe([this](auto& pair) { Show(pair); });
}

void MergeableHelperBounceAnimationController::Disable() {
  whileOpen_.Drop();
  nudges_.Drop();
}

void MergeableHelperBounceAnimationController::Show(const MergeablePair& pair) {
  if (!hints_.BounceMergeIndicatorActive()) return;
  nudges_.Drop();  // one that was cut off never reports its end
  unfinishedNudges_ = 0;
  Nudge(*pair.origin, *pair.destination);
  Nudge(*pair.destination, *pair.origin);
}

void MergeableHelperBounceAnimationController::Nudge(const BoardEntryModel& entry,
                                                     const BoardEntryModel& partner) {
  // A copy under drag takes the nudge in place of the view in the cell.
  BoardEntryVisualController* item = drags_.DraggedCopyOf(entry);
  if (!item) item = cells_.GetControllerByModel(&entry);
  if (!item || !entry.HasItem()) return;
  item->SetMergeHelperAnimationActive(true);
  // A locked item gets the helper animation but stays put and is not counted, so its partner's end
  // alone is enough for the board.
  if (entry.Item()->IsLocked()) return;

  // Counted and subscribed before the effect plays, so that its end is heard. Two free items count
  // 2, 1, 0, and the board is told once.
  ++unfinishedNudges_;
  nudges_ += item->OnMoveTowardsAnimationFinished.Subscribe([this] {
    if (--unfinishedNudges_ == 0) board_.HandleApproachAnimationFinished();
  });
  item->PlayMoveTowardsEffect(entry.WorldPosition(), partner.WorldPosition());
}

void MergeableHelperHandAnimationController::Enable() {
  whileOpen_ += merges_.OnHelperAnimationStart.Subscribe([this](auto& pair) { Show(pair); });
  whileOpen_ += hints_.OnHelperIndicatorStateUpdated.Subscribe([this] {
    if (!hints_.HandMergeIndicatorActive()) hand_.Hide(this);
  });
}

void MergeableHelperHandAnimationController::Disable() {
  whileOpen_.Drop();
  hand_.Hide(this);
}

void MergeableHelperHandAnimationController::Show(const MergeablePair& pair) {
  if (!hints_.HandMergeIndicatorActive() || drags_.IsDraggingEntry(*pair.origin)) return;
  // A locked origin cannot be the one that is dragged, so the hand goes from the destination to
  // it.
  if (pair.origin->HasItem() && pair.origin->Item()->IsLocked()) {
    hand_.StartMergeAnimation(*pair.destination, *pair.origin, this);
  } else {
    hand_.StartMergeAnimation(*pair.origin, *pair.destination, this);
  }
}
