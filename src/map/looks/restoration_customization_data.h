#pragma once

#include "base/fields.h"
#include "base/ordered_map.h"
#include "base/ordered_set.h"

struct RestorationCustomizationUniqueData {
  int timesChanged = {};  // -1 before the first choice, which counts as a change

  bool operator==(const RestorationCustomizationUniqueData&) const = default;
  static constexpr auto fields =
      Fields(Field{"timesChanged", &RestorationCustomizationUniqueData::timesChanged});
};

// The looks in the save, by act. Which one stands there is kept with the acts.
struct RestorationCustomizationData {
  OrderedMap<int, OrderedSet<int>> unlockedRestorationsId = {};  // the uids that were bought
  OrderedMap<int, RestorationCustomizationUniqueData> restorationsUniqueData = {};

  bool operator==(const RestorationCustomizationData&) const = default;
  using Self = RestorationCustomizationData;
  static constexpr auto fields =
      Fields(Field{"unlockedRestorationsId", &Self::unlockedRestorationsId},
             Field{"restorationsUniqueData", &Self::restorationsUniqueData});
};
