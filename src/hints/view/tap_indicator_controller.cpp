/*
 * Shows or hides the tap mark whenever the indicator state changes, and hangs it on the cell that
 * the hint is about.
 */
#include "hints/view/tap_indicator_controller.h"

#include "board_screen/board_view.h"
#include "board_screen/cells/board_entry_view.h"
#include "hints/helper_indicator_manager.h"

TapIndicatorController::TapIndicatorController(const HelperIndicatorManager& hints,
                                               const ILazy<Ref<ItemTapIndicatorView>>& mark,
                                               BoardView& boardView)
    : hints_(hints), mark_(mark), boardView_(boardView) {
  subscriptions_ += hints.OnHelperIndicatorStateUpdated.Subscribe([this] { ShowHint(); });
}

void TapIndicatorController::ShowHint() {
  const bool isShown = hints_.SourceTapIndicatorActive();
  // Hiding a mark that was never made must not create it, since asking the lazy for its value
  // would.
  if (!isShown && !mark_.IsValueCreated()) return;
  Object& mark = mark_.Value()->GetObject();
  if (isShown) {
    // Relies on there being a shown entry while the tap indicator is active.
    BoardEntryView& cell = boardView_->GetEntryByPosition(hints_.ShownEntry()->Position());
    mark.SetParent(cell.Pivot(CellPivot::Flashes));
  }
  mark.SetActive(isShown);
}
