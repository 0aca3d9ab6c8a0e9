#pragma once

#include "base/event.h"
#include "base/ref.h"

// Whether the player can buy with real money now: the store is open, and there is a connection.
class IIAPStateProvider : public Referable {
 public:
  virtual ~IIAPStateProvider() = default;

  virtual bool IsAvailable() const = 0;

  Event<> OnAvailabilityChanged;
};
