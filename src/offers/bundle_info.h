#pragma once

#include <array>
#include <optional>

#include "base/enum_names.h"
#include "base/fields.h"
#include "base/ordered_map.h"

enum class BundleType { Raffle, Progression, Order, Permanent, LiveOps, UserCategorization };
template <>
struct EnumNames<BundleType> {
  static constexpr EnumName all[] = {
      {"Raffle", BundleType::Raffle},   {"Progression", BundleType::Progression},
      {"Order", BundleType::Order},     {"Permanent", BundleType::Permanent},
      {"LiveOps", BundleType::LiveOps}, {"UserCategorization", BundleType::UserCategorization}};
};

// All that come and go; the shop always has the permanent ones.
inline constexpr std::array kOfferTypes = {BundleType::Raffle, BundleType::Progression,
                                           BundleType::Order, BundleType::LiveOps,
                                           BundleType::UserCategorization};

// A bundle that was chosen for the player.
struct BundleInfo {
  int bundleId = {};
  BundleType bundleType = {};
  std::optional<int> duration = {};  // seconds; absent: offered once, without a time
  std::optional<OrderedMap<int, int>> offeredItems = {};  // where they were chosen for him

  bool operator==(const BundleInfo&) const = default;
  static constexpr auto fields = Fields(
      Field{"bundleId", &BundleInfo::bundleId}, Field{"bundleType", &BundleInfo::bundleType},
      Field{"duration", &BundleInfo::duration}, Field{"offeredItems", &BundleInfo::offeredItems});
};
