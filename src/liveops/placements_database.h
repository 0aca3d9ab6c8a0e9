/*
 * Maps a place in a contest to its medal icons, both read from data through the `fields` lists.
 * GetByPlacement looks for an entry of that place and falls back to one shared entry for the
 * others.
 */
#pragma once

#include <string>
#include <vector>

#include "base/fields.h"

struct LiveOpsPlacementsDatabaseEntry {
  int placement = {};
  std::string icon = {};
  std::string detailedIcon = {};

  bool operator==(const LiveOpsPlacementsDatabaseEntry&) const = default;
  static constexpr auto fields =
      Fields(Field{"placement", &LiveOpsPlacementsDatabaseEntry::placement},
             Field{"icon", &LiveOpsPlacementsDatabaseEntry::icon},
             Field{"detailedIcon", &LiveOpsPlacementsDatabaseEntry::detailedIcon});
};

// The medals for the places of a contest.
struct LiveOpsPlacementsDatabase {
  static constexpr const char* kName = "LiveOpsPlacementsDatabase";
  std::vector<LiveOpsPlacementsDatabaseEntry> entries = {};
  LiveOpsPlacementsDatabaseEntry offPodiumEntry = {};  // of all further places

  struct Medal {
    // Refers into the database, so a Medal must not outlive it or a change of `entries`.
    const LiveOpsPlacementsDatabaseEntry& entry;
    bool isPodium;
  };
  // The first match wins. With entries for 1, 2 and 3, place 4 gets `offPodiumEntry` and
  // `isPodium` false.
  Medal GetByPlacement(int placement) const {
    for (const auto& entry : entries) {
      if (entry.placement == placement) return {entry, true};
    }
    return {offPodiumEntry, false};
  }

  static constexpr auto fields =
      Fields(Field{"entries", &LiveOpsPlacementsDatabase::entries},
             Field{"offPodiumEntry", &LiveOpsPlacementsDatabase::offPodiumEntry});
};
