#pragma once

#include "base/scope.h"
#include "platform/services/secrets.h"
#include "toolkit/random.h"

// Chance that falls the same way in every run of a test.
inline void InstallSeededRandom(Scope& scope, uint64_t seed = 1) {
  scope.AddMadeBy<IRandomProvider>([seed] { return std::make_unique<RandomProvider>(seed); });
}

// Ids and vectors that repeat in the same way. For one thread only.
class SeededEntropy : public IEntropy {
 public:
  explicit SeededEntropy(uint64_t seed) : random_(seed) {}

  std::string Bytes(int count) const override {
    std::string bytes(count, '\0');
    for (char& byte : bytes) byte = static_cast<char>(random_.Range(0, 256));
    return bytes;
  }

 private:
  mutable RandomProvider random_;
};
