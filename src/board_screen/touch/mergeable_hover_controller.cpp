/*
 * Runs one coroutine per movable drag that asks, frame by frame, which object should glow. The
 * drag start event launches Follow; it takes a pivot or null from HoveredPivot and hands it to
 * Light, which acts only when the answer changes. The glow itself is created late and then moved
 * from pivot to pivot.
 */
#include "board_screen/touch/mergeable_hover_controller.h"

#include "board/input/board_input_manager_model.h"
#include "board/input/input_model.h"
#include "board/input/item_drag_model.h"
#include "board/moves/merge_validator.h"
#include "board_screen/board_view.h"
#include "board_screen/cells/board_entry_view.h"
#include "board_screen/touch/merge_effect_ui_view.h"
#include "hud/view/bottom_bar_view.h"
#include "platform/engine/scene/templates.h"

MergeableHoverController::MergeableHoverController(const BoardInputManagerModel& input,
                                                   const InputModel& pointer,
                                                   const ItemDragModel& drags,
                                                   const MergeValidator& validator, BoardView& view,
                                                   const BottomBarView& bottomBar,
                                                   ICoroutineRunner& runner)
    : input_(input),
      pointer_(pointer),
      drags_(drags),
      validator_(validator),
      view_(view),
      storageSlot_(bottomBar.StorageSlot()),
      following_(runner) {}

// It may hang under the storage button, which outlives the map.
MergeableHoverController::~MergeableHoverController() {
  if (glow_) glow_->GetObject().Destroy();
}

void MergeableHoverController::Enable() {
  dragStart_ = input_.OnDragStart.Subscribe([this](const EntryRef& entry, bool canMove) {
    if (canMove) following_.Start(Follow(entry));
  });
}

void MergeableHoverController::Disable() {
  // Stopping Follow here skips its closing Light(nullptr), so the glow is hidden at once instead
  // of shrinking. Clearing lit_ makes the next hover count as a change, even over the same pivot.
  dragStart_ = {};
  following_.Stop();
  lit_ = {};
  if (glow_) glow_->GetObject().SetActive(false);
}

Routine MergeableHoverController::Follow(EntryRef dragged) {
  while (dragged && input_.IsDragging()) {
    // A press that has not yet moved the item lights nothing.
    Light(drags_.IsItemMovementStarted() ? HoveredPivot(*dragged) : nullptr);
    co_await NextFrame();
  }
  Light(nullptr);
}

Object* MergeableHoverController::HoveredPivot(const BoardEntryModel& dragged) const {
  if (pointer_.IsOverInventoryButton()) return storageSlot_.Get();
  const BoardEntryModel* hovered = pointer_.CurrentEntryRaycast();
  if (!hovered || !validator_.ValidateStrictOrder(dragged, *hovered)) return nullptr;
  return &view_.GetEntryByPosition(hovered->Position()).Pivot(CellPivot::Lights);
}

void MergeableHoverController::Light(Object* pivot) {
  // GrowAt starts again from scale zero, so calling it every frame on the same pivot would keep
  // the glow from growing.
  if (pivot == lit_.Get()) return;
  lit_ = pivot;
  // A null pivot gets past the check above only if something was lit, and by then the glow has
  // been made.
  if (!pivot) return glow_->Shrink();
  if (!glow_) {
    glow_ = view_.Service<Templates>().Create<MergeEffectUIView>("Board/MergeEffectUIView", *pivot);
  }
  glow_->GrowAt(*pivot);
}
