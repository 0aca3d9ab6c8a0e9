/*
 * Chooses an index with a chance in proportion to its weight: the weights become running start
 * positions, and a binary search finds the stretch into which a random point falls.
 */
#include "toolkit/weighted_random.h"

#include <cmath>

#include "base/error.h"

namespace {

// NaN lies below every number, or a broken weight would find itself everywhere.
int CompareFloats(float a, float b) {
  if (a < b) return -1;
  if (a > b) return 1;
  return static_cast<int>(std::isnan(b)) - static_cast<int>(std::isnan(a));
}

}  // namespace

int BinarySearch(std::span<const float> ascending, float value) {
  int low = 0;
  int high = static_cast<int>(ascending.size()) - 1;
  while (low <= high) {
    const int middle = low + (high - low) / 2;
    const int order = CompareFloats(ascending[middle], value);
    if (order == 0) return middle;
    if (order < 0) {
      low = middle + 1;
    } else {
      high = middle - 1;
    }
  }
  return ~low;
}

int WeightedRandomIndex(std::span<const float> weights, IRandomProvider& random) {
  std::vector<float> starts;
  starts.reserve(weights.size());
  float total = 0;
  for (const float weight : weights) {
    starts.push_back(total);
    total += weight;
  }
  const float value = random.Value() * total;
  // Stands after the draw, so that a single weight uses up a random number as well.
  if (weights.size() == 1) return 0;
  const int found = BinarySearch(starts, value);
  // Weights 1, 2, 3 start at 0, 1, 3. The value 2.5 is missing with two starts below it, so found
  // is ~2 and the index 1.
  const int index = found >= 0 ? found : ~found - 1;
  // An empty list gives ~0 and so the index -1.
  if (index < 0) throw ArgumentError("No weight to choose from");
  return index;
}
