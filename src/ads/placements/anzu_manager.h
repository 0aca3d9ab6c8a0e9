#pragma once

#include <functional>
#include <optional>

#include "base/event.h"

class IAdScreen;
class IDateTimeProvider;

// Pastes the game's own ads on the notice boards of its world, another one every day. It pays
// nobody, so it needs no key.
class AnzuManager {
 public:
  AnzuManager(const IDateTimeProvider& clock, IAdScreen& screen) : clock_(clock), screen_(screen) {}

  void Initialize();
  std::optional<int> AdOn(int placementId) const;  // none: nothing hangs there
  void Interact(int placementId);                  // the player wants to see it from near

  Event<> OnPlaybackStarted;  // on all boards

 private:
  const IDateTimeProvider& clock_;
  IAdScreen& screen_;
  bool isInitialized_ = false;
};
