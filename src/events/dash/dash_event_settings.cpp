/*
 * Sorts the order rewards once they are loaded and finds the points of a collectible's level.
 */
#include "events/dash/dash_event_settings.h"

#include <algorithm>

void EventOrderCollectibleSettings::OnDeserialized() {
  // Stable, so tiers with the same threshold keep their configured order.
  std::ranges::stable_sort(orderReward, {}, &EventOrderRewardSettings::difficultyThreshold);
}

int EventOrderCollectibleSettings::PointsOf(int level) const {
  const auto found =
      std::ranges::find(collectiblePointsPerLevel, level, &EventCollectiblePointsSettings::level);
  return found == collectiblePointsPerLevel.end() ? 0 : found->points;
}
