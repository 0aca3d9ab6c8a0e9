/*
 * Decides when a cell may show its model's item. Vacate counts holds and Perform sets a flag;
 * SyncView shows the item only when neither stands in the way. Clearing the cell also ends a
 * running performance.
 */
#include "board_screen/cells/board_entry_controller.h"

#include <utility>

#include "board/flights/flight_space.h"
#include "board_screen/cells/board_entry_view.h"
#include "board_screen/cells/cell_services.h"

BoardEntryController::BoardEntryController(BoardEntryModel& model, BoardEntryView& view,
                                           const CellServices& services)
    : BoardEntryVisualController(model, view, services), performance_(services.runner) {
  model.Initialize(AnchorAt(view.GetObject()));
  view.SetInteractable(model.IsInteractable());
  interactable_ = model.OnInteractableStateChanged.Subscribe(
      [this] { View().SetInteractable(Model()->IsInteractable()); });
}

UIHold BoardEntryController::Vacate() {
  ++holds_;
  ClearItem();
  return UIHold([self = Ref(this)] {
    if (!self) return;
    // Lowered before SyncView, which would otherwise still find the cell held. With two holds,
    // only the second release shows the item.
    --self->holds_;
    self->SyncView();
  });
}

void BoardEntryController::SyncView() {
  if (!IsHeld() && !isPerforming_ && HasScreen()) ShowItem();
}

void BoardEntryController::Perform(Routine performance) {
  // Set before the start, so a routine that ends at once can still clear it.
  isPerforming_ = true;
  performance_.Start(PerformAndShow(std::move(performance)));
}

void BoardEntryController::ClearItem() {
  EndPerformance();
  BoardEntryVisualController::ClearItem();
}

void BoardEntryController::EndPerformance() {
  // Cleared here because a stopped routine does not reach its own clearing. Nothing is shown
  // again; that is left to the caller.
  isPerforming_ = false;
  performance_.Stop();
}

Routine BoardEntryController::PerformAndShow(Routine performance) {
  co_await std::move(performance);
  isPerforming_ = false;
  SyncView();
}
