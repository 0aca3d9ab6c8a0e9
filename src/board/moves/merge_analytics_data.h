#pragma once

#include "base/fields.h"
#include "base/ordered_map.h"

// What a save counts of its merges.
struct MergeAnalyticsData {
  static constexpr bool mayBeLost = true;

  OrderedMap<int, int> mergeCounter = {};  // nothing counts there yet

  bool operator==(const MergeAnalyticsData&) const = default;
  static constexpr auto fields = Fields(Field{"mergeCounter", &MergeAnalyticsData::mergeCounter});
};
