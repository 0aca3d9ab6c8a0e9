#pragma once

#include "base/scope.h"
#include "toolkit/random.h"

// Chance that falls the same way in every run of a test.
inline void InstallSeededRandom(Scope& scope, uint64_t seed = 1) {
  scope.AddMadeBy<IRandomProvider>([seed] { return std::make_unique<RandomProvider>(seed); });
}
