#pragma once

#include "platform/engine/text/text.h"
#include "ui/view/popup_ui.h"

// The screens of an event lie over the top bar. They close when it ends, whatever stands over them.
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
