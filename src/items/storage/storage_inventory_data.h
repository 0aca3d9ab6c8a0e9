#pragma once

#include <optional>
#include <vector>

#include "board/cells/board_data.h"

struct InventoryEntryData {
  bool onSale = {};  // still to be bought

  bool operator==(const InventoryEntryData&) const = default;
  static constexpr auto fields = Fields(Field{"onSale", &InventoryEntryData::onSale});
};

struct StorageSortingData {
  static constexpr int kNeverSorted = -1;

  bool isSorted = {};      // nothing has been added since
  int lastSortingId = {};  // a place in the list of orders

  static StorageSortingData New() { return {.lastSortingId = kNeverSorted}; }

  bool operator==(const StorageSortingData&) const = default;
  static constexpr auto fields = Fields(Field{"isSorted", &StorageSortingData::isSorted},
                                        Field{"lastSortingId", &StorageSortingData::lastSortingId});
};

struct StorageInventoryData {
  std::vector<PersistentBoardItemData> items = {};  // from the first slot on, without gaps
  std::vector<InventoryEntryData> entries = {};
  std::optional<StorageSortingData> sortingData = {};  // always there once it is made or read

  static StorageInventoryData New() { return {.sortingData = StorageSortingData::New()}; }
  void OnDeserialized() {
    if (!sortingData) sortingData = StorageSortingData::New();
  }

  bool operator==(const StorageInventoryData&) const = default;
  static constexpr auto fields = Fields(Field{"items", &StorageInventoryData::items},
                                        Field{"entries", &StorageInventoryData::entries},
                                        Field{"sortingData", &StorageInventoryData::sortingData});
};
