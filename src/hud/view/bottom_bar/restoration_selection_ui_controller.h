/*
 * Declares a button with two faces, and the controller that moves it between its slot and the
 * parent of the bars as the selection starts and ends.
 */
#pragma once

#include "ui/ui_hold.h"
#include "ui/view/widgets/base_hud_button.h"

class PersistentUIAnimation;
class RestorationSelectionUIModel;

class RestorationSelectionUIButton : public BaseHUDButton {
 public:
  using BaseHUDButton::BaseHUDButton;

  void ShowSelecting(bool isSelecting);  // orange, with a cross

 private:
  // Active while nothing is being selected; hideState_ takes its place during a selection.
  Part<Object> showState_{*this, "showReDoButtonsState"};
  Part<Object> hideState_{*this, "hideReDoButtonsState"};
};

// While the player chooses a place whose look he wants to change, only this button stays.
class RestorationSelectionUIController : public BaseHUDButtonController {
 public:
  RestorationSelectionUIController(RestorationSelectionUIModel& model,
                                   RestorationSelectionUIButton& view, PersistentUIAnimation& bars);

  void Initialize() override;

 private:
  void OnClickHandler() override;
  void HandleSelectionToggle(bool isSelecting);

  RestorationSelectionUIModel& model_;
  Ref<RestorationSelectionUIButton> view_;
  // Read from the button's parent at construction, so the button must sit in its slot by then.
  Ref<Object> slot_;
  Ref<PersistentUIAnimation> bars_;
  UIHold barsHold_;
  // Filled only during a selection.
  Subscription resizing_;
  Subscriptions subscriptions_;
};
