/*
 * Finds which reward tier an order reaches, in two steps: Resolve picks the number to measure,
 * TrySelect compares it with the thresholds.
 */
#include "orders/order_reward_threshold.h"

#include "orders/order_data.h"

std::optional<int> OrderRewardThresholdResolution::TrySelect(
    std::span<const float> thresholds) const {
  // Goes from the highest tier down: for thresholds 10, 20, 30 and a value of 25 it returns 1.
  for (int tier = static_cast<int>(thresholds.size()) - 1; value && tier >= 0; --tier) {
    if (thresholds[tier] <= *value) return tier;
  }
  if (fallbackToDefault && !thresholds.empty()) return 0;
  return {};
}

OrderRewardThresholdResolution OrderRewardThresholdSettings::Resolve(const OrderData& order) const {
  if (type == OrderRewardThresholdType::Difficulty) {
    return {order.difficultyScore, fallbackToDefault};
  }
  // An order without a price leaves no value, so only the fallback can give it a tier.
  if (type == OrderRewardThresholdType::Price && order.price) {
    return {static_cast<float>(*order.price), fallbackToDefault};
  }
  return {std::nullopt, fallbackToDefault};
}
