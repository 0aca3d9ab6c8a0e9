/*
 * Keeps a list of picture records, each pairing an id with a sprite, and finds one by scanning the
 * list; both types name their members in `fields`.
 */
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/fields.h"

struct LiveOpsInstructionsDatabaseEntry {
  std::string imageId = {};
  std::string illustration = {};  // a sprite

  bool operator==(const LiveOpsInstructionsDatabaseEntry&) const = default;
  static constexpr auto fields =
      Fields(Field{"imageId", &LiveOpsInstructionsDatabaseEntry::imageId},
             Field{"illustration", &LiveOpsInstructionsDatabaseEntry::illustration});
};

// The pictures of the how-to-play pages.
struct LiveOpsInstructionsDatabase {
  static constexpr const char* kName = "LiveOpsInstructionsDatabase";
  std::vector<LiveOpsInstructionsDatabaseEntry> entries = {};

  // Null: there is none.
  const LiveOpsInstructionsDatabaseEntry* TryGet(std::string_view imageId) const {
    // With duplicate ids the first entry wins. The result points into `entries`, so changing that
    // vector can leave it dangling.
    for (const auto& entry : entries) {
      if (entry.imageId == imageId) return &entry;
    }
    return nullptr;
  }

  static constexpr auto fields = Fields(Field{"entries", &LiveOpsInstructionsDatabase::entries});
};
