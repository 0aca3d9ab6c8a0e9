#pragma once

#include <vector>

#include "base/fields.h"
#include "base/ordered_map.h"
#include "values/reward_source.h"

// What waits in the reward box of one board.
struct RewardInventoryData {
  // Ids of items, the oldest first; under `CardPacks` those of packs.
  OrderedMap<RewardSource, std::vector<int>> queues = {};

  int Count() const {
    size_t count = 0;
    for (const auto& [source, queue] : queues) count += queue.size();
    return static_cast<int>(count);
  }

  bool operator==(const RewardInventoryData&) const = default;
  static constexpr auto fields = Fields(Field{"queues", &RewardInventoryData::queues});
};
