/*
 * Passes the shell's pauses on as two events, OnPause before OnLatePause. The delayed form reports
 * a pause at once but a return one frame later.
 */
#include "toolkit/view/application_pause_notifier.h"

#include "platform/engine/shell/shell.h"

void ApplicationPauseNotifier::OnCreated() {
  Listen(Service<Shell>().OnPause.Subscribe([this](bool isPaused) { NotifyPause(isPaused); }));
}

void ApplicationPauseNotifier::RaiseEvents(bool pauseStatus) {
  OnPause.Raise(pauseStatus);
  OnLatePause.Raise(pauseStatus);
}

void DelayedApplicationPauseNotifier::NotifyPause(bool pauseStatus) {
  if (pauseStatus) return InstantPause(true);
  // The notifier is passed as a parameter because the coroutine keeps its parameters, while
  // captures would die with the temporary lambda.
  return_.Start([](DelayedApplicationPauseNotifier& self) -> Routine {
    co_await NextFrame();
    self.RaiseEvents(false);
  }(*this));
}

void DelayedApplicationPauseNotifier::InstantPause(bool pauseStatus) {
  // Stopped first, or a waiting return would still be raised after this pause.
  return_.Stop();
  RaiseEvents(pauseStatus);
}
