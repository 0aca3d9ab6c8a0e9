#pragma once

#include "base/coroutine_runner.h"
#include "base/event.h"
#include "platform/engine/component.h"

// Tells that the game goes to the background (true) and comes back (false). Listeners of OnPause
// have all been told before the first one of OnLatePause.
class IApplicationPauseNotifier {
 public:
  virtual ~IApplicationPauseNotifier() = default;
  virtual void ForcePause(bool pauseStatus) = 0;  // as if the player had done it

  Event<bool> OnPause;
  Event<bool> OnLatePause;
};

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
