#pragma once

#include <algorithm>
#include <climits>

// Stops at the largest number, so that what the player owns never turns into a debt.
constexpr int SaturatingSum(int a, int b) {
  return static_cast<int>(std::clamp<long long>(static_cast<long long>(a) + b, INT_MIN, INT_MAX));
}
