/*
 * Holds the settings that decide when convenient orders come and which items they may ask for. The
 * two small filter structs are entries of exclusion lists: an item that matches either list is
 * out, whatever its level or age.
 */
#pragma once

#include <vector>

#include "base/fields.h"
#include "values/most.h"

struct ConvenientOrderCategoryFilterSettings {
  int categoryId = {};

  bool operator==(const ConvenientOrderCategoryFilterSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"categoryId", &ConvenientOrderCategoryFilterSettings::categoryId});
};

// Shuts out a single item while the rest of its category stays eligible.
struct ConvenientOrderItemFilterSettings {
  int itemId = {};

  bool operator==(const ConvenientOrderItemFilterSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"itemId", &ConvenientOrderItemFilterSettings::itemId});
};

// When somebody asks for what has been lying on the board for a while.
struct ConvenientOrderCollectionSettings {
  bool isEnabled = {};
  int levelMinFilter = {};  // only higher items count
  // Compared with the number of active convenient orders; at 0 there is no room for even the
  // first.
  int maxOrdersAtOneTime = {};
  // At 0 the next interval is due at once, for reaching the limit is enough.
  float triggerInterval = {};                                              // seconds of the clock
  // Has to be exceeded, not just reached: at 0 an item still needs one whole second.
  float minimumOrderShowTimePerItem = {};                                  // seconds of play
  std::vector<ConvenientOrderCategoryFilterSettings> categoryFilter = {};  // never these
  std::vector<ConvenientOrderItemFilterSettings> itemFilter = {};          // nor these

  bool operator==(const ConvenientOrderCollectionSettings&) const = default;
  using Self = ConvenientOrderCollectionSettings;
  // A name here need not match its member: isEnabled goes by "enabled".
  static constexpr auto fields = Fields(
      Field{"enabled", &Self::isEnabled}, Field{"levelMinFilter", &Self::levelMinFilter},
      Field{"maxOrdersAtOneTime", &Self::maxOrdersAtOneTime, kMostPieces},
      Field{"triggerInterval", &Self::triggerInterval, AtLeast(0)},
      Field{"minimumOrderShowTimePerItem", &Self::minimumOrderShowTimePerItem},
      Field{"categoryFilter", &Self::categoryFilter}, Field{"itemFilter", &Self::itemFilter});
};
