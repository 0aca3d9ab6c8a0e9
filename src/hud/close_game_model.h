#pragma once

#include "base/event.h"
#include "hud/restoration_selection_ui_model.h"
#include "toolkit/application.h"
#include "ui/closeable_ui_manager.h"

// The back key with nothing left to close ends the changing of looks, else it asks whether the
// player wants to leave.
class CloseGameModel {
 public:
  CloseGameModel(const ICloseableUIManager& stack, RestorationSelectionUIModel& looks,
                 IApplication& application)
      : application_(application), emptyCloses_(stack.OnEmptyClose.Subscribe([this, &looks] {
          looks.VisibleSelections() ? looks.ChangeSelectionVisibility()
                                    : OnPopupOpenRequested.Raise();
        })) {}

  void QuitGame() { application_.MoveToBackground(); }  // it goes on where it was when he is back

  Event<> OnPopupOpenRequested;

 private:
  IApplication& application_;
  Subscription emptyCloses_;
};
