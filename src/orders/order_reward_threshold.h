#pragma once

#include <optional>
#include <span>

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
