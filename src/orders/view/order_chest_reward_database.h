#pragma once

#include <string>
#include <vector>

#include "base/fields.h"

// How the chests look that events put on orders.
struct OrderChestRewardDatabase {
  std::vector<std::string> tiers = {};  // a sprite each

  // Of a tier without one: the first, and that is logged.
  std::string SpriteOf(int tier) const;

  bool operator==(const OrderChestRewardDatabase&) const = default;
  static constexpr const char* kName = "OrderChestRewardDatabase";
  static constexpr auto fields = Fields(Field{"tiers", &OrderChestRewardDatabase::tiers});
};
