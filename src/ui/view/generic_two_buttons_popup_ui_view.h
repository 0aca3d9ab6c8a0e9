#pragma once

#include "platform/engine/input/button.h"
#include "ui/view/popup_ui.h"

// A question with two answers. What they do, and whether it closes, is up to who listens.
class GenericTwoButtonsPopupUIView : public OverlayedCloseableUI {
 public:
  using OverlayedCloseableUI::OverlayedCloseableUI;

  Event<> OnPositiveButtonClick;
  Event<> OnNegativeButtonClick;

  void OnCreated() override {
    Listen(positiveButton_->OnClick.Subscribe([this] { OnPositiveButtonClick.Raise(); }));
    Listen(negativeButton_->OnClick.Subscribe([this] { OnNegativeButtonClick.Raise(); }));
  }

 protected:
  Part<Button> positiveButton_{*this, "positiveButton"};
  Part<Button> negativeButton_{*this, "negativeButton"};
};
