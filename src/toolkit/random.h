#pragma once

#include <cstdint>

#include "base/geometry.h"

// Where the rules get their random numbers. How many they draw is part of each rule.
class IRandomProvider {
 public:
  virtual ~IRandomProvider() = default;
  virtual float Value() = 0;                      // from 0 to 1, both may come
  virtual int Range(int from, int to) = 0;        // `to` never comes, unless both are equal
  virtual float Range(float from, float to) = 0;  // both may come
  Vec3 Range(const Vec3& from, const Vec3& to);   // draws x, y, z
};

// The same seed gives the same numbers on every machine.
class RandomProvider : public IRandomProvider {
 public:
  RandomProvider();  // another sequence each time
  explicit RandomProvider(uint64_t seed);

  using IRandomProvider::Range;
  float Value() override;
  int Range(int from, int to) override;
  float Range(float from, float to) override;

 private:
  uint32_t Next();

  uint64_t state_ = 0;
};
