#pragma once

#include "base/event.h"
#include "base/ref.h"

// Knows whether one of the game's developers plays.
class IDeveloperDetectionModel : public Referable {
 public:
  virtual ~IDeveloperDetectionModel() = default;
  Event<> OnSettingsRefresh;
  virtual bool IsDeveloper() const = 0;
};
