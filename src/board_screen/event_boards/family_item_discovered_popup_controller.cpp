/*
 * Opens a popup with the picture of a discovered item and announces when the player's tap has
 * closed it. The view is built at the first show and reused for later ones. A tap on its overlay
 * starts the closing routine, and the event is raised once that routine has run to its end.
 */
#include "board_screen/event_boards/family_item_discovered_popup_controller.h"

#include "catalog/board_item_database.h"
#include "hud/view/feedback/multiple_earned_item.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

FamilyItemDiscoveredPopupController::FamilyItemDiscoveredPopupController(
    const PersistentUIView& ui, const BoardItemDatabase& pictures, ICoroutineRunner& runner)
    : container_(ui.FullScreenOverlayUIContainer()), pictures_(pictures), closing_(runner) {}

FamilyItemDiscoveredPopupController::~FamilyItemDiscoveredPopupController() {
  DestroyView(view_.Get());
}

Routine FamilyItemDiscoveredPopupController::ShowPopup(int itemId) {
  if (!view_) CreateView();
  // A close still running for the item before would otherwise end by raising OnPopupClosed for
  // this one.
  closing_.Stop();
  view_->SetItemIcon(pictures_.GetLargeById(itemId), 0);
  view_->SetItemActiveByRewardCount(1);
  return MultipleEarnedItemView::OpenRoutine(view_);
}

void FamilyItemDiscoveredPopupController::ForceClose() {
  closing_.Stop();
  if (view_) view_->ForceClose();
}

void FamilyItemDiscoveredPopupController::CreateView() {
  view_ = ResourceInstantiate<MultipleEarnedItemView>("Hud/FamilyItemDiscoveredPopupUIView",
                                                      *container_);
  overlay_ = view_->OnOverlayClicked().Subscribe([this] {
    // Further taps during the close are ignored, so one close raises the event once.
    if (!closing_.IsRunning()) closing_.Start(Close());
  });
}

Routine FamilyItemDiscoveredPopupController::Close() {
  co_await MultipleEarnedItemView::CloseRoutine(view_);
  OnPopupClosed.Raise();
}
