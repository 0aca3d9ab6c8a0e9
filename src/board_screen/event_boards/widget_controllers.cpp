/*
 * Fills four widgets of an event's board from their models and passes clicks back to three of
 * them. Each Initialize follows the same path: drop the old subscriptions, find the active model,
 * draw once, then draw again when the model reports a change. The first draw is needed because the
 * events tell of later changes alone.
 */
#include "board_screen/event_boards/widget_controllers.h"

#include <fmt/format.h>

#include <string>

#include "board/event_boards/board_scrolling_manager_model.h"
#include "board/event_boards/resource_manager_model.h"
#include "board_screen/event_boards/board_event_widgets.h"
#include "catalog/board_item_database.h"
#include "items/event_boards/alternative_source.h"
#include "items/event_boards/trading.h"

void AlternativeSourceManagerController::Initialize(Ref<IAlternativeSourceView> view) {
  subscriptions_.Drop();
  const Ref<AlternativeSourceModel> source = sources_.ActiveSource();
  if (!source || !view) return;
  // Shared by the first draw and both events. The view is tested again here, since the handlers
  // run long after Initialize has done so.
  const auto show = [source, view] {
    if (!view) return;
    view->SetAmountText(fmt::format("x{}", source->Charges()));
    view->SetLevel(source->Level());
  };
  show();
  subscriptions_ += source->OnChargesUpdated.Subscribe(show);
  // The new level and amount are written first, so the upgrade animation plays over the new
  // values.
  subscriptions_ += source->OnLevelUpgradeSequenceFinished.Subscribe([show, view] {
    show();
    if (view) view->PlayLevelUpgrade();
  });
  subscriptions_ += view->OnClick.Subscribe([source] {
    if (source) source->Interact();
  });
}

void ResourceManagerController::Initialize(Ref<IResourceView> view) {
  subscriptions_.Drop();
  const Ref<ResourceInterfaceModel> resource = resources_.ActiveInterface();
  if (!resource || !view) return;
  const auto show = [resource, view] {
    if (view) view->SetAmountText(std::to_string(resource->Charges()));
  };
  show();
  view->SetIcon(visuals_.GetResourceIcon());
  subscriptions_ += resource->OnChargesUpdated.Subscribe(show);
  subscriptions_ += view->OnClick.Subscribe([resource] {
    if (resource) resource->Interact();
  });
}

void ProgressLineManagerController::Initialize(Ref<IProgressLineView> view) {
  subscriptions_.Drop();
  // A plain pointer that the handler keeps, so the model must outlive the subscription.
  const ILiveOpsBoardScrollingHelperModel* scroller = scrolling_.ActiveModel();
  if (!scroller || !view) return;
  const auto show = [scroller, view, rows = visuals_.GetBoardStructureEntry().slotCountHeight] {
    // Counts the visible rows as well as those scrolled past: with a multiplier of 2, 9 rows and 5
    // scrolled, it shows "28m". The row count is taken once in Initialize, the other two at each
    // draw.
    const int depth = scroller->DisplayMultiplier() * (rows + scroller->RowsScrolled());
    if (view) view->SetAmountText(fmt::format("{}m", depth));
  };
  show();
  subscriptions_ += scroller->OnBoardScroll.Subscribe([show](const BoardScroll&) { show(); });
}

void TradingManagerController::Initialize(Ref<ITradingView> view) {
  subscriptions_.Drop();
  const Ref<TradingInterfaceModel> slot = trading_.ActiveInterface();
  if (!slot || !view) return;
  const auto show = [slot, view] {
    if (view) view->SyncState(slot->IsEmpty());
  };
  show();
  // Set once: a change of status alters whether the slot is empty, not the icon.
  view->SetItemIcon(pictures_.GetById(slot->TradeableItemId()));
  subscriptions_ += slot->OnStatusUpdated.Subscribe(show);
  subscriptions_ += view->OnClick.Subscribe([slot] {
    if (slot) slot->Interact();
  });
}
