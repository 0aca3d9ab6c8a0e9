/*
 * Chooses the entry with the most points that don't exceed those asked for. The entries need no
 * order: of 250, 100 and 500, asking for 499 gives 250, which is not an exact match.
 */
#include "economy/smart_rewards/smart_reward_settings.h"

#include <algorithm>

SmartRewardsResolution LiveOpsSmartRewardProviderSettings::Resolve(int points) const {
  const LiveOpsSmartRewardProviderEntrySettings* best = BestSmartRewardFor(points, entries);
  // Nothing within reach: points stay at -1 and the rewards are empty, which is how the caller
  // knows.
  if (!best) return {};
  return {best->points, best->points == points, best->rewards};
}

const LiveOpsSmartRewardProviderEntrySettings* BestSmartRewardFor(
    int points, std::span<const LiveOpsSmartRewardProviderEntrySettings> entries) {
  const LiveOpsSmartRewardProviderEntrySettings* best = nullptr;
  for (const auto& entry : entries) {
    // The strict comparison keeps the first of equal entries. The pointer leads into `entries` and
    // is good only as long as they are.
    if (entry.points <= points && (!best || entry.points > best->points)) best = &entry;
  }
  return best;
}
