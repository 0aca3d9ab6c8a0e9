#pragma once

#include <functional>
#include <iterator>
#include <span>
#include <vector>

#include "toolkit/random.h"

// Where a value stands in an ascending list, or ~i when it is missing and i entries lie below it.
int BinarySearch(std::span<const float> ascending, float value);

// The index of one weight, as likely as the weight is large. Draws one number. A weight of 0 comes
// only when the number falls exactly on its edge.
int WeightedRandomIndex(std::span<const float> weights, IRandomProvider& random);

// One element of a list: WeightedRandom(drops, &Drop::chance, random).
template <class Nodes, class Selector>
const auto& WeightedRandom(const Nodes& nodes, Selector selector, IRandomProvider& random) {
  std::vector<float> weights;
  weights.reserve(std::size(nodes));
  for (const auto& node : nodes) weights.push_back(std::invoke(selector, node));
  return nodes[WeightedRandomIndex(weights, random)];
}
