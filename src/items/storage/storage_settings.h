/*
 * Describes what the storage sells and how it sorts, as plain values read from settings. The
 * purchase catalog gives the number of free slots and a price by slot level; the sorting settings
 * give a list of orders, each with its kinds in sequence. The Field names are the keys in the
 * settings data, and some differ from the members, such as startingSlots for startingEntries.
 */
#pragma once

#include <vector>

#include "board/cells/entry_type.h"
#include "values/generic_reward_settings.h"
#include "values/most.h"

struct InventoryEntryPurchaseSettings {
  // The storage model counts slots from 0, so level 6 is slot 5; level 0 would fall before the
  // first slot, hence AtLeast(1).
  int level = {};  // the number of the slot, from 1
  CurrencyRewardSettings price = {};

  bool operator==(const InventoryEntryPurchaseSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"level", &InventoryEntryPurchaseSettings::level, AtLeast(1), kMostPieces},
             Field{"price", &InventoryEntryPurchaseSettings::price});
};

struct InventoryEntryPurchaseCatalogSettings {
  int startingEntries = {};
  // The highest level is the last slot; one that is missing costs nothing.
  std::vector<InventoryEntryPurchaseSettings> purchases = {};

  bool operator==(const InventoryEntryPurchaseCatalogSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"startingSlots", &InventoryEntryPurchaseCatalogSettings::startingEntries,
                   AtLeast(0), kMostPieces},
             Field{"settings", &InventoryEntryPurchaseCatalogSettings::purchases});
};

struct SortingEntrySettings {
  int sortingId = {};
  std::vector<EntryType> groups = {};  // kinds that are not listed come first

  bool operator==(const SortingEntrySettings&) const = default;
  static constexpr auto fields = Fields(Field{"sortingId", &SortingEntrySettings::sortingId},
                                        Field{"groups", &SortingEntrySettings::groups});
};

struct SortingInventorySettings {
  // A position from 0, not a sortingId to look up: 1 means the second entry.
  int defaultSortingId = {};  // a place in the list
  std::vector<SortingEntrySettings> sortingSettings = {};

  bool operator==(const SortingInventorySettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"defaultSortingId", &SortingInventorySettings::defaultSortingId},
             Field{"sortingSettings", &SortingInventorySettings::sortingSettings});
};
