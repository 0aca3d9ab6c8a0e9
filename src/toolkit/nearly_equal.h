#pragma once

#include <algorithm>
#include <cmath>
#include <limits>

// Whether two numbers differ by no more than calculation does.
inline bool NearlyEqual(float a, float b) {
  const float larger = std::max(std::abs(a), std::abs(b));
  const float smallest = std::numeric_limits<float>::denorm_min();
  return std::abs(a - b) < std::max(1e-6f * larger, 8 * smallest);
}
