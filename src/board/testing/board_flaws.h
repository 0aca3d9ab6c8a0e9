/*
 * Looks for contradictions in the state of a board, for tests. FlawsOf builds a second index from
 * the grid and compares it with the one in use through ListsOf, then walks the cells for items
 * that differ from the save or turn up twice. An empty result means that none was found.
 */
#pragma once

#include <fmt/format.h>

#include <map>
#include <set>
#include <string>
#include <vector>

#include "board/cells/board_grid.h"
#include "board/changes/board_entry_indexer.h"
#include "toolkit/testing/manual_clock.h"

// Every list of an index under a name, without its order.
inline auto ListsOf(const BoardEntryIndexer& index) {
  // A multiset ignores order but still shows an entry that is listed twice.
  std::map<std::string, std::multiset<const BoardEntryModel*>> lists;
  const auto add = [&lists](const std::string& name, const EntryList& entries) {
    // Empty lists are left out, so an id whose last item has gone equals one that was never there.
    if (!entries.empty()) lists[name].insert(entries.begin(), entries.end());
  };
  for (const auto& [id, entries] : index.IdIndexedEntries()) add(std::to_string(id), entries);
  for (const auto& [region, entries] : index.RegionIndexedLockedEntries()) {
    add(fmt::format("region {}", region), entries);
  }
  add("collectibles", index.CollectibleEntries());
  add("generators", index.ManualSourceEntries());
  add("hens", index.AutoSourceEntries());
  add("bubbles", index.BubbleEntries());
  add("mergeables", index.MergeableEntries());
  add("luggage", index.ChestEntries());
  add("bags", index.BackpackEntries());
  add("music", index.AcceleratorEntries());
  add("obstacles", index.ObstacleEntries());
  return lists;
}

// None, between any two actions: cells, save and index agree, and no item is in two places.
inline std::vector<std::string> FlawsOf(BoardGrid& grid, const BoardEntryIndexer& index) {
  std::vector<std::string> flaws;
  const ManualDateTimeProvider clock;
  BoardEntryIndexer fresh(grid, clock);
  fresh.ResetIndex();
  if (ListsOf(index) != ListsOf(fresh)) flaws.push_back("the index differs from a new one");

  std::set<ItemUniqueId> seen;
  for (const BoardEntryModel& entry : grid) {
    const auto [row, column] = entry.Position();
    const BoardItemModel* item = entry.Item();
    // Addresses are compared: an equal copy in the save is a flaw too, and an empty cell needs an
    // empty save.
    if (entry.Data().item.Get() != (item ? &item->PersistentData() : nullptr)) {
      flaws.push_back(fmt::format("the save has another item on ({}, {})", row, column));
    }
    // The first cell with the item passes; each later one is reported.
    if (item && !seen.insert(item->UniqueId()).second) {
      flaws.push_back(fmt::format("the item on ({}, {}) is elsewhere too", row, column));
    }
  }
  return flaws;
}
