/*
 * Finds the sprite for a card or page id by a linear search through a plain list; an id that is
 * not listed gets the database's default sprite, so a lookup always has an answer. Each struct
 * also lists its members by name in a static table. The lookups hand out references into the
 * database, which must outlive their use.
 */
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "base/fields.h"

// The pictures of the album's cards and pages; sprites.

struct CollectionCardDatabaseEntry {
  int cardId = {};
  std::string icon = {};

  bool operator==(const CollectionCardDatabaseEntry&) const = default;
  static constexpr auto fields = Fields(Field{"cardId", &CollectionCardDatabaseEntry::cardId},
                                        Field{"icon", &CollectionCardDatabaseEntry::icon});
};

struct CollectionCardDatabase {
  static constexpr const char* kName = "CollectionCardDatabase";
  std::vector<CollectionCardDatabaseEntry> entries = {};
  std::string defaultSprite = {};  // of a card that is still missing

  const std::string& GetCardSpriteById(int cardId) const {
    // The first entry with the id wins; a second one with the same id is never reached.
    const auto found = std::ranges::find(entries, cardId, &CollectionCardDatabaseEntry::cardId);
    // Both branches are strings of the database itself, so the returned reference does not point
    // to a temporary.
    return found == entries.end() ? defaultSprite : found->icon;
  }
  const std::string& GetLockedSprite() const { return defaultSprite; }

  static constexpr auto fields =
      Fields(Field{"entries", &CollectionCardDatabase::entries},
             Field{"defaultSprite", &CollectionCardDatabase::defaultSprite});
};

struct CollectionPageDatabaseEntry {
  int pageId = {};
  std::string icon = {};

  bool operator==(const CollectionPageDatabaseEntry&) const = default;
  static constexpr auto fields = Fields(Field{"pageId", &CollectionPageDatabaseEntry::pageId},
                                        Field{"icon", &CollectionPageDatabaseEntry::icon});
};

struct CollectionPageDatabase {
  static constexpr const char* kName = "CollectionPageDatabase";
  std::vector<CollectionPageDatabaseEntry> entries = {};
  // Stands in for a page id without an entry.
  std::string defaultSprite = {};

  const std::string& GetPageSpriteById(int pageId) const {
    const auto found = std::ranges::find(entries, pageId, &CollectionPageDatabaseEntry::pageId);
    return found == entries.end() ? defaultSprite : found->icon;
  }

  static constexpr auto fields =
      Fields(Field{"entries", &CollectionPageDatabase::entries},
             Field{"defaultSprite", &CollectionPageDatabase::defaultSprite});
};
