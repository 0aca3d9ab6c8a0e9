#pragma once

#include "base/event.h"

// Whether the player goes on with the game that runs. Another device may have a newer one, which
// takes its place unasked or when he chooses it.
class IGameChoice {
 public:
  virtual ~IGameChoice() = default;
  virtual bool IsSettled() const = 0;  // he does, as far as anybody can know now
  Event<> OnSettled;
};
