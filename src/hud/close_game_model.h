#pragma once

#include "base/event.h"
#include "toolkit/application.h"
#include "ui/closeable_ui_manager.h"

// The back key with nothing left to close asks whether the player wants to leave.
class CloseGameModel {
 public:
  CloseGameModel(const ICloseableUIManager& stack, IApplication& application)
      : application_(application),
        emptyCloses_(stack.OnEmptyClose.Subscribe([this] { OnPopupOpenRequested.Raise(); })) {}

  void QuitGame() { application_.MoveToBackground(); }  // it goes on where it was when he is back

  Event<> OnPopupOpenRequested;

 private:
  IApplication& application_;
  Subscription emptyCloses_;
};
