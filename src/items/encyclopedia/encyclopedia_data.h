/*
 * Holds the ids of the items whose reward has been claimed, each id once.
 */
#pragma once

#include "base/fields.h"
#include "base/ordered_set.h"

struct EncyclopediaData {
  OrderedSet<int> claimedItems = {};

  bool operator==(const EncyclopediaData&) const = default;
  static constexpr auto fields = Fields(Field{"claimedItems", &EncyclopediaData::claimedItems});
};
