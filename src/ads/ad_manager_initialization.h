#pragma once

#include "base/task.h"

// Starts the networks of ads, once in the life of the program. The game waits for it.
class IAdManagerInitializationModel {
 public:
  virtual ~IAdManagerInitializationModel() = default;
  virtual Task<> Initialize() = 0;
};
