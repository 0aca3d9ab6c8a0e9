#pragma once

#include "base/coroutine_runner.h"
#include "platform/engine/scene/component.h"
#include "toolkit/pause_notifier.h"

// Also runs the routines of services that have no scene object of their own.
class ApplicationPauseNotifier : public Component, public IApplicationPauseNotifier {
 public:
  using Component::Component;
  void OnCreated() override;
  void ForcePause(bool pauseStatus) override { NotifyPause(pauseStatus); }

 protected:
  virtual void NotifyPause(bool pauseStatus) { RaiseEvents(pauseStatus); }
  void RaiseEvents(bool pauseStatus);
};

// Tells of the return one frame later. A pause that comes before it takes the return back.
class DelayedApplicationPauseNotifier : public ApplicationPauseNotifier {
 public:
  using ApplicationPauseNotifier::ApplicationPauseNotifier;
  void InstantPause(bool pauseStatus);

 protected:
  void NotifyPause(bool pauseStatus) override;

 private:
  UniqueCoroutine return_{*this};
};
