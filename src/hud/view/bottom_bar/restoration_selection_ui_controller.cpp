/*
 * Takes one button out of the bar while a selection runs and puts it back afterwards. A click only
 * asks the model to change; the switch itself hangs on OnSelectionToggle, so a toggle from
 * elsewhere takes the same path. Going in, the button leaves its slot before the bars hide; coming
 * back, it is in its slot before they show.
 */
#include "hud/view/bottom_bar/restoration_selection_ui_controller.h"

#include "hud/restoration_selection_ui_model.h"
#include "platform/engine/scene/stage.h"
#include "ui/view/persistent_ui_animation.h"

void RestorationSelectionUIButton::ShowSelecting(bool isSelecting) {
  showState_->SetActive(!isSelecting);
  hideState_->SetActive(isSelecting);
}

RestorationSelectionUIController::RestorationSelectionUIController(
    RestorationSelectionUIModel& model, RestorationSelectionUIButton& view,
    PersistentUIAnimation& bars)
    : BaseHUDButtonController(model, view),
      model_(model),
      view_(view),
      slot_(view.GetObject().Parent()),
      bars_(bars) {}

void RestorationSelectionUIController::Initialize() {
  BaseHUDButtonController::Initialize();
  subscriptions_ += model_.OnSelectionToggle.Subscribe(
      [this](bool isSelecting) { HandleSelectionToggle(isSelecting); });
  subscriptions_ += model_.OnReDoEnable.Subscribe([this] { model_.SetActive(true); });
  // Covers what was unlocked before this point; OnReDoEnable covers an unlock that comes later.
  model_.SetActive(model_.IsReDoUnlocked());
  view_->ShowSelecting(false);
}

void RestorationSelectionUIController::OnClickHandler() {
  BaseHUDButtonController::OnClickHandler();
  model_.ChangeSelectionVisibility();
}

void RestorationSelectionUIController::HandleSelectionToggle(bool isSelecting) {
  Object& button = view_->GetObject();
  view_->ShowSelecting(isSelecting);
  if (isSelecting) {
    button.SetParent(*bars_->GetObject().Parent(), true);
    // The hidden bar still follows a window that is pulled.
    resizing_ = button.GetStage().OnSeenChanged.Subscribe([this, &button] {
      // Only the height follows the slot: a button at x 300 with its slot at (280, 90) goes to
      // (300, 90).
      button.SetWorldCenter({button.WorldCenter().x, slot_->WorldCenter().y});
    });
    // Kept in a member, so that the hold lasts until the selection ends and not just for this
    // call.
    barsHold_ = bars_->HoldInput();
    bars_->AnimateHide();
  } else {
    // Ended first, or a later change of the seen area would move the button again after it is back
    // in its slot.
    resizing_ = {};
    button.SetParent(*slot_);
    // Clears the position left from the selection, which would otherwise count as an offset within
    // the slot.
    button.at = {};
    slot_->SetActive(model_.IsActive());  // the bar closes a gap that it finds empty
    barsHold_ = {};
    bars_->AnimateShow();
  }
}
