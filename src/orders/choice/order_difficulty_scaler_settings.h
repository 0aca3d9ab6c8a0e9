/*
 * Pairs quest thresholds with scale factors. ScaleFactor searches the entries that OnDeserialized
 * has left in the list.
 */
#pragma once

#include <vector>

#include "base/fields.h"

struct OrderDifficultyScalerEntrySettings {
  // Inclusive: with 10, the entry counts from the tenth completed quest on.
  int questAmountThreshold = {};
  // Has to be above 0. The default does not pass, so an entry that keeps it is removed.
  float scaleFactor = {};

  bool operator==(const OrderDifficultyScalerEntrySettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"questAmountThreshold", &OrderDifficultyScalerEntrySettings::questAmountThreshold},
      Field{"scaleFactor", &OrderDifficultyScalerEntrySettings::scaleFactor});
};

// By how much the sections' difficulties grow with the completed quests.
struct OrderDifficultyScalerSettings {
  std::vector<OrderDifficultyScalerEntrySettings> entries = {};

  float ScaleFactor(int completedQuests) const;
  void OnDeserialized();

  bool operator==(const OrderDifficultyScalerSettings&) const = default;
  static constexpr auto fields = Fields(Field{"entries", &OrderDifficultyScalerSettings::entries});
};
