#pragma once

#include "base/event.h"

// Tells that the game goes to the background (true) and comes back (false). Listeners of OnPause
// have all been told before the first one of OnLatePause.
class IApplicationPauseNotifier {
 public:
  virtual ~IApplicationPauseNotifier() = default;
  virtual void ForcePause(bool pauseStatus) = 0;  // as if the player had done it

  Event<bool> OnPause;
  Event<bool> OnLatePause;
};
