/*
 * Builds an index from item ids to sprite names and answers lookups through a layer of overrides.
 * The constructor indexes the sprites first, then takes the game's own overrides, then the remote
 * ones, which need the finished index to be checked. Lookups never fail outright: they end in the
 * picture for missing items.
 */
#include "catalog/board_item_database.h"

#include <charconv>
#include <string_view>

#include "base/error.h"
#include "base/log.h"

static constexpr size_t kSpriteIdLength = 6;

BoardItemDatabase::BoardItemDatabase(const std::vector<std::string>& spriteNames,
                                     const BoardItemSpriteDatabase& table,
                                     const BoardSpriteOverrideSettings& remoteOverrides)
    : missingItemSprite_(table.missingItemSprite) {
  for (const std::string& name : spriteNames) Index(name);
  for (const auto& [id, spriteId] : table.spriteOverrides) {
    // A second entry for an item is an error even if it names the same picture.
    if (!overrides_.emplace(id, spriteId).second) {
      throw FormatError(fmt::format("the picture of item {} is overridden twice", id));
    }
  }
  for (const auto& [originalId, overrideId] : remoteOverrides.entries) {
    if (DoesItemExist(overrideId)) {
      // Plain assignment, so a remote override replaces the game's own for that item.
      overrides_[originalId] = overrideId;
    } else {
      LogError("Override Id ({}) not found on board item database.", overrideId);
    }
  }
}

void BoardItemDatabase::Index(const std::string& spriteName) {
  const bool isOpenChest = spriteName.starts_with("OpenChest-");
  if (!isOpenChest && !spriteName.starts_with("Item-")) return;
  const bool isOtherSize = spriteName.find('@') != std::string::npos;
  if (isOtherSize || spriteName.find("ignore") != std::string::npos) return;

  const std::string digits = spriteName.substr(spriteName.find('-') + 1, kSpriteIdLength);
  int id = 0;
  const char* end = std::from_chars(digits.data(), digits.data() + digits.size(), id).ptr;
  // All six characters must be digits: "Item-1010" throws, while anything after the sixth digit is
  // ignored.
  if (end != digits.data() + kSpriteIdLength) {
    throw FormatError("the sprite " + spriteName + " names no item");
  }
  const auto type = isOpenChest ? BoardItemSpriteType::OpenChest : BoardItemSpriteType::Simple;
  sprites_[{type, id}] = spriteName;
}

const std::string& BoardItemDatabase::GetById(int itemId, BoardItemSpriteType type) const {
  const auto overridden = overrides_.find(itemId);
  // Overrides are followed one step only: if 1 points to 2 and 2 to 3, item 1 gets the picture of
  // 2.
  const int spriteId = overridden == overrides_.end() ? itemId : overridden->second;
  // An open chest without a picture of its own falls back to the simple one of the same id.
  for (const BoardItemSpriteType wanted : {type, BoardItemSpriteType::Simple}) {
    const auto sprite = sprites_.find({wanted, spriteId});
    if (sprite != sprites_.end()) return sprite->second;
  }
  LogError("Item not found on board item database with Type: {} and Id: {}",
           type == BoardItemSpriteType::Simple ? "Simple" : "OpenChest", itemId);
  return missingItemSprite_;
}

bool BoardItemDatabase::DoesItemExist(int itemId) const {
  return sprites_.contains({BoardItemSpriteType::Simple, itemId}) ||
         sprites_.contains({BoardItemSpriteType::OpenChest, itemId});
}
