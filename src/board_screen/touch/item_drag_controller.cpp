/*
 * Turns the drags of the model into what is seen on the board. For each drag that starts it makes
 * an ItemDragInstanceController, which listens to that drag by itself, and when the drag finishes
 * it lets that one land and removes it. Popups are held back as long as an item is being dragged.
 * A mirror that waits for the player's answer is the exception: its drag is kept in asking_ and
 * lands once the answer is there.
 */
#include "board_screen/touch/item_drag_controller.h"

#include <algorithm>
#include <utility>

#include "board/cells/board_item_model.h"
#include "board/flights/flight_space.h"
#include "board/input/confirmations.h"
#include "board/input/item_drag_model.h"
#include "board_screen/board_view.h"
#include "board_screen/cells/board_cells.h"
#include "hud/view/bottom_bar_view.h"
#include "ui/priority_trigger_manager.h"

ItemDragController::ItemDragController(ItemDragModel& model, const BoardInputManagerModel& input,
                                       const MirrorConfirmationModel& mirror, BoardView& view,
                                       const BottomBarView& bottomBar, BoardGrid& grid,
                                       BoardCells& cells, ItemMoveViewPool& pool,
                                       const CellServices& services,
                                       IPriorityTriggerManager& popupQueue)
    : model_(model),
      input_(input),
      mirror_(mirror),
      view_(view),
      grid_(grid),
      cells_(cells),
      pool_(pool),
      services_(services),
      popupQueue_(popupQueue) {
  // The rectangle is asked for at each call, so the model gets the current one even after the
  // layout has changed.
  model.SetBoardRect([area = Ref(view.MovementRect())] { return area->WorldRect(); });
  model.SetStorageInventoryTransform(AnchorAt(bottomBar.StorageSlot()));
}

// A copy that is still landing does not count, even if it came from this cell. The result can also
// be null when the drag has no copy in flight.
BoardEntryVisualController* ItemDragController::DraggedCopyOf(const BoardEntryModel& entry) {
  for (ItemDragInstanceController& instance : instances_) {
    const Drag& drag = instance.Instance();
    if (drag->IsDragging() && drag->DragStartEntry() == &entry) return instance.Copy();
  }
  return nullptr;
}

void ItemDragController::Enable() {
  subscriptions_ += model_.OnDragStart.Subscribe([this](auto& drag) { HandleDragStart(drag); });
  subscriptions_ +=
      model_.OnDragFinished.Subscribe([this](auto& drag) { HandleDragFinished(drag); });
  subscriptions_ += model_.OnDisableDragInstance.Subscribe([this](auto&) {
    cells_.ResetSiblingIndexes();
    noPopups_ = {};
  });
  const auto land = [this](const MirrorUse&) {
    // Confirmed or cancelled, the item lands the same way. asking_ is emptied before the call, so
    // a second answer finds nothing to do.
    if (const Drag mirror = std::exchange(asking_, {})) HandleDragFinished(mirror);
  };
  subscriptions_ += mirror_.OnMirrorPopupConfirmed.Subscribe(land);
  subscriptions_ += mirror_.OnMirrorPopupCancelled.Subscribe(land);
  // A tap so quick that it never became a drag is answered like any other. A generator that works
  // has answered already.
  subscriptions_ += input_.OnClick.Subscribe([this](const EntryRef& entry) {
    BoardEntryController* cell = cells_.GetControllerByModel(entry);
    // A cell that shows nothing, a hidden item, or one still dropping in from its source does not
    // bounce.
    if (cell && cell->ShownItemId() >= 0 && entry->HasItem() && !entry->Item()->IsHidden() &&
        !cell->View().IsPlaying(BoardEntryView::kSourceDropAnimation)) {
      cell->PlayBounceAnimation();
    }
  });
}

// Only the screen ends a merge, and a cell would wait for it for ever.
void ItemDragController::Disable() {
  // The order matters: the drags finish while the handlers still listen, so that each can land.
  // Whatever is left in the list after that is dropped without landing.
  model_.FinishAll();
  subscriptions_.Drop();
  instances_.clear();  // a mirror may still ask
}

void ItemDragController::HandleDragStart(const Drag& drag) {
  noPopups_ = popupQueue_.HoldBack();
  // The instance hands its own address to its subscriptions, so it must not move in memory. A list
  // leaves the others in place when one is added or erased.
  instances_.emplace_back(drag, grid_, cells_, pool_, services_, view_.BoardContainer().scale.x);
  cells_.HighlightSimilarEntries(*drag->DragStartEntry());
}

void ItemDragController::HandleDragFinished(const Drag& drag) {
  // With two items in hand, the first to finish leaves the popups held back for the other.
  if (!model_.IsDraggingItem()) noPopups_ = {};
  // The check for null comes first, since two missing entries would compare as equal. The instance
  // stays in the list, so the mirror remains where it was dropped.
  if (mirror_.CurrentEntry() && mirror_.CurrentEntry() == drag->DragStartEntry()) {
    asking_ = drag;
    return;
  }
  const auto instance = std::ranges::find(instances_, drag, &ItemDragInstanceController::Instance);
  if (instance == instances_.end()) return;
  instance->Land();
  instances_.erase(instance);
  // With no cell to land in, the drawing order is put back here, unless another item is still
  // being dragged.
  if (!drag->DragEndEntry() && !model_.IsDraggingItem()) cells_.ResetSiblingIndexes();
}
