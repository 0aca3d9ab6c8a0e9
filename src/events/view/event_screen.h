#pragma once

#include "platform/engine/text/text.h"
#include "ui/view/popup_ui.h"

// The screens of an event lie over the top bar, and what comes unasked opens behind them: it must
// not keep them open.
class EventScreen : public OverlayedCloseableUI {
 public:
  using OverlayedCloseableUI::OverlayedCloseableUI;
  bool CloseEverythingOnTop() const override { return false; }
};

class TimedEventScreen : public EventScreen {
 public:
  using EventScreen::EventScreen;

  Part<Text> timerText{*this, "timerText"};
};
