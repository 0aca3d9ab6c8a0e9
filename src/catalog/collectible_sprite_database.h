/*
 * Maps collected things to the sprites in which they burst, in two separate lists: one by
 * collectible type, one by the category of a board item. Both lookups go through their list from
 * the start and give back a copy, so the result does not depend on the table's lifetime.
 */
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "base/fields.h"
#include "catalog/board_item_type.h"

// The sprites in which collected things burst. What has none flies as one picture.
struct CollectibleSpriteDatabase {
  struct Entry {
    CollectibleType collectibleType = {};
    std::string collectibleSprite = {};

    bool operator==(const Entry&) const = default;
    static constexpr auto fields = Fields(Field{"collectibleType", &Entry::collectibleType},
                                          Field{"collectibleSprite", &Entry::collectibleSprite});
  };
  struct ItemEntry {
    int categoryId = {};
    std::string collectibleSprite = {};

    bool operator==(const ItemEntry&) const = default;
    static constexpr auto fields =
        Fields(Field{"categoryId", &ItemEntry::categoryId},
               Field{"collectibleSprite", &ItemEntry::collectibleSprite});
  };

  // Keys are not checked for doubles; the first match wins. With "a" and then "b" for the same
  // type, GetSpriteByType gives "a".
  std::vector<Entry> entries = {};
  std::vector<ItemEntry> itemEntries = {};

  // Empty: there is none.
  std::string GetSpriteByType(CollectibleType type) const {
    const auto entry = std::ranges::find(entries, type, &Entry::collectibleType);
    // An entry whose sprite is empty looks the same to the caller as no entry.
    return entry == entries.end() ? "" : entry->collectibleSprite;
  }
  std::string GetSpriteByCategoryId(int categoryId) const {
    const auto entry = std::ranges::find(itemEntries, categoryId, &ItemEntry::categoryId);
    return entry == itemEntries.end() ? "" : entry->collectibleSprite;
  }

  // Compares the lists in order, so the same entries in another order count as different.
  bool operator==(const CollectibleSpriteDatabase&) const = default;
  static constexpr const char* kName = "CollectibleSpriteDatabase";
  static constexpr auto fields =
      Fields(Field{"entries", &CollectibleSpriteDatabase::entries},
             Field{"itemEntries", &CollectibleSpriteDatabase::itemEntries});
};
