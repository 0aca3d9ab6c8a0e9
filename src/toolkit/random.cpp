/*
 * Draws numbers by stepping a 64-bit state once per draw and scrambling its old value into 32
 * bits. Floats, ints and vectors are built on that step, so a seed fixes the sequence.
 */
#include "toolkit/random.h"

#include <random>

Vec3 IRandomProvider::Range(const Vec3& from, const Vec3& to) {
  // Braces evaluate from left to right, which keeps the order x, y, z.
  return {Range(from.x, to.x), Range(from.y, to.y), Range(from.z, to.z)};
}

RandomProvider::RandomProvider() {
  std::random_device device;
  state_ = uint64_t{device()} << 32 | device();
}

RandomProvider::RandomProvider(uint64_t seed) : state_(seed) { Next(); }

// PCG32 by Melissa O'Neill.
uint32_t RandomProvider::Next() {
  const uint64_t old = state_;
  state_ = old * 6364136223846793005u + 1442695040888963407u;
  return std::rotr(static_cast<uint32_t>((old >> 18 ^ old) >> 27), static_cast<int>(old >> 59));
}

float RandomProvider::Value() {
  constexpr uint32_t kMostBits = (1 << 24) - 1;  // that a float holds exactly
  return static_cast<float>(Next() & kMostBits) / static_cast<float>(kMostBits);
}

int RandomProvider::Range(int from, int to) {
  if (to <= from) return from;
  const uint32_t count = static_cast<uint32_t>(to) - static_cast<uint32_t>(from);
  // This is 2^32 modulo `count`: for 3 it is 1, so the number 0 is drawn again.
  const uint32_t uneven = -count % count;  // so many numbers would make some results likelier
  uint32_t number = Next();
  while (number < uneven) number = Next();
  return static_cast<int>(static_cast<uint32_t>(from) + number % count);
}

float RandomProvider::Range(float from, float to) {
  return static_cast<float>(from + (double{to} - from) * Value());
}
