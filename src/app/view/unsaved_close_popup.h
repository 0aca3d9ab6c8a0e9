#pragma once

#include "platform/engine/input/button.h"
#include "platform/engine/scene/view.h"

// "Close without saving?" Like an alert it is there whether a game is running or not.
class UnsavedClosePopup : public View {
 public:
  using View::View;

  Event<> OnCloseChosen;

  void OnCreated() override {
    Listen(stayButton_->OnClick.Subscribe([this] { GetObject().Destroy(); }));
    Listen(closeButton_->OnClick.Subscribe([this] { OnCloseChosen.Raise(); }));
  }

 private:
  Part<Button> stayButton_{*this, "stayButton"};
  Part<Button> closeButton_{*this, "closeAnywayButton"};
};
