/*
 * Holds the table of card packs and finds the pictures of a pack by its id. Both public lookups go
 * through the private Find and differ in what they do for an unknown id: one gives the default
 * sprite, the other the first entry.
 */
#pragma once

#include <string>
#include <vector>

#include "base/fields.h"

struct CardPackDatabaseEntry {
  int packId = {};
  std::string icon = {};
  std::string fullscreenOpenPackSprite = {};
  std::string fullscreenClosedPackSprite = {};

  bool operator==(const CardPackDatabaseEntry&) const = default;
  using Self = CardPackDatabaseEntry;
  static constexpr auto fields =
      Fields(Field{"packId", &Self::packId}, Field{"icon", &Self::icon},
             Field{"fullscreenOpenPackSprite", &Self::fullscreenOpenPackSprite},
             Field{"fullscreenClosedPackSprite", &Self::fullscreenClosedPackSprite});
};

// The envelopes that the scrapbook's pictures come in.
struct CardPackDatabase {
  static constexpr const char* kName = "CardPackDatabase";
  std::vector<CardPackDatabaseEntry> entries = {};  // at least one
  std::string defaultSprite = {};

  const std::string& GetPackSpriteById(int packId) const {
    const CardPackDatabaseEntry* entry = Find(packId);
    // An entry with an empty icon is treated like an unknown pack, so both give defaultSprite.
    return entry && !entry->icon.empty() ? entry->icon : defaultSprite;
  }
  const CardPackDatabaseEntry& GetEntryById(int packId) const {  // the first one when it is unknown
    const CardPackDatabaseEntry* entry = Find(packId);
    // With no entries at all, at(0) throws std::out_of_range.
    return entry ? *entry : entries.at(0);
  }

  bool operator==(const CardPackDatabase&) const = default;
  static constexpr auto fields = Fields(Field{"entries", &CardPackDatabase::entries},
                                        Field{"defaultSprite", &CardPackDatabase::defaultSprite});

 private:
  const CardPackDatabaseEntry* Find(int packId) const {
    for (const auto& entry : entries) {
      // The first match wins when an id stands twice. The pointer goes into entries and is good
      // only until that vector changes.
      if (entry.packId == packId) return &entry;
    }
    return nullptr;
  }
};
