#pragma once

#include "base/event.h"

// Tells that the game session begins anew.
class IReloadSource {
 public:
  virtual ~IReloadSource() = default;
  Event<> OnReload;
};
