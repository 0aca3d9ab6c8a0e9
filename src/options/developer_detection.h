#pragma once

#include "base/event.h"
#include "base/ref.h"

// In the scope of a game that was started for a developer, whoever signs in.
struct DeveloperMachine {};

// Knows whether one of the game's developers plays.
class IDeveloperDetectionModel : public Referable {
 public:
  virtual ~IDeveloperDetectionModel() = default;
  Event<> OnSettingsRefresh;
  virtual bool IsDeveloper() const = 0;
};
