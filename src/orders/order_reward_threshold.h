#pragma once

#include <optional>
#include <span>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"

struct OrderData;

enum class OrderRewardThresholdType { Invalid = -1, Price, Difficulty };

template <>
struct EnumNames<OrderRewardThresholdType> {
  using enum OrderRewardThresholdType;
  static constexpr EnumName all[] = {
      {"Invalid", Invalid}, {"Price", Price}, {"Difficulty", Difficulty}};
};

struct OrderRewardThresholdResolution {
  std::optional<float> value;
  bool fallbackToDefault = false;

  // Which of the rising thresholds the order has reached.
  std::optional<int> TrySelect(std::span<const float> thresholds) const;
};

// By what an event picks the tier of the reward that it adds to an order.
struct OrderRewardThresholdSettings {
  OrderRewardThresholdType type = {};
  bool fallbackToDefault = {};  // to the first tier, when none is reached

  OrderRewardThresholdResolution Resolve(const OrderData& order) const;

  bool operator==(const OrderRewardThresholdSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"type", &OrderRewardThresholdSettings::type},
             Field{"fallbackToDefault", &OrderRewardThresholdSettings::fallbackToDefault});
};

// The tier that an order gets; the tiers stand by rising thresholds. Null: none.
template <class Tier, class Number>
const Tier* ChooseTier(const std::vector<Tier>& tiers, Number Tier::*threshold,
                       const std::optional<OrderRewardThresholdSettings>& settings,
                       const OrderData& order) {
  if (!settings) return nullptr;
  std::vector<float> thresholds;
  for (const Tier& tier : tiers) thresholds.push_back(static_cast<float>(tier.*threshold));
  const std::optional<int> chosen = settings->Resolve(order).TrySelect(thresholds);
  return chosen ? &tiers[*chosen] : nullptr;
}
