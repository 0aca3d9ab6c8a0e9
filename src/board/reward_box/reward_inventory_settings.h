#pragma once

#include <vector>

#include "base/fields.h"
#include "values/reward_source.h"

struct RewardInventorySettings {
  // What waits under a source that is missing here is never handed out.
  std::vector<RewardSource> priority = {};

  bool operator==(const RewardInventorySettings&) const = default;
  static constexpr auto fields = Fields(Field{"priority", &RewardInventorySettings::priority});
};
