/*
 * Stands in for a delivered order in tests, with its price given and nothing else set.
 */
#pragma once

#include "orders/order_model.h"

// A delivered order of which only the coins matter.
struct PricedOrder : IOrderModel {
  explicit PricedOrder(std::optional<int> price) { data.price = price; }
  const OrderData& Data() const override { return data; }
  OrderInstanceId InstanceId() const override { return {}; }
  std::optional<std::string> CharacterReactionId() const override { return {}; }
  const OrderedMap<int, ObjectiveProgressEntry>& Progress() const override { return progress; }
  bool IsDelivered() const override { return true; }
  const std::vector<GenericRewardSettings>& Rewards() const override { return rewards; }

  // The getters return references, so these must live in the object itself; progress and rewards
  // are empty until a test fills them.
  OrderData data;
  OrderedMap<int, ObjectiveProgressEntry> progress;
  std::vector<GenericRewardSettings> rewards;
};
