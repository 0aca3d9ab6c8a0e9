/*
 * Maps the id of a level to the names of its pictures. An id without an entry falls back to
 * defaultEntry, so a lookup needs no check for failure.
 */
#pragma once

#include <string>
#include <vector>

#include "base/fields.h"

// The pictures of one level, by name.
struct SuperChargeDatabaseEntry {
  int levelId = {};
  std::string buttonIcon = {};
  std::string sourceEffectIcon = {};  // on the generators; empty: none
  std::string popupButtonIcon = {};

  static constexpr auto fields =
      Fields(Field{"levelId", &SuperChargeDatabaseEntry::levelId},
             Field{"buttonIcon", &SuperChargeDatabaseEntry::buttonIcon},
             Field{"sourceEffectIcon", &SuperChargeDatabaseEntry::sourceEffectIcon},
             Field{"popupButtonIcon", &SuperChargeDatabaseEntry::popupButtonIcon});
};

struct SuperChargeDatabase {
  static constexpr const char* kName = "SuperChargeDatabase";
  SuperChargeDatabaseEntry defaultEntry = {};  // also while it is off
  std::vector<SuperChargeDatabaseEntry> entries = {};

  // The first match wins if two entries share an id. The reference points into this object, so it
  // must not outlive it or a change to entries.
  const SuperChargeDatabaseEntry& GetByLevelId(int levelId) const {
    for (const SuperChargeDatabaseEntry& entry : entries) {
      if (entry.levelId == levelId) return entry;
    }
    return defaultEntry;
  }

  static constexpr auto fields = Fields(Field{"defaultEntry", &SuperChargeDatabase::defaultEntry},
                                        Field{"entries", &SuperChargeDatabase::entries});
};
