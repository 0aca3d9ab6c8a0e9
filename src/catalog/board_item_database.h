#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "base/fields.h"

enum class BoardItemSpriteType { Simple, OpenChest };

struct BoardSpriteOverrideEntrySettings {
  int originalId = {};
  int overrideId = {};  // whose picture is drawn instead

  bool operator==(const BoardSpriteOverrideEntrySettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"originalId", &BoardSpriteOverrideEntrySettings::originalId},
             Field{"overrideId", &BoardSpriteOverrideEntrySettings::overrideId});
};

struct BoardSpriteOverrideSettings {
  std::vector<BoardSpriteOverrideEntrySettings> entries = {};

  bool operator==(const BoardSpriteOverrideSettings&) const = default;
  static constexpr auto fields = Fields(Field{"entries", &BoardSpriteOverrideSettings::entries});
};

// The game's own overrides, and the picture for what has none.
struct BoardItemSpriteDatabase {
  struct IdPair {
    int id = {};
    int spriteId = {};

    bool operator==(const IdPair&) const = default;
    static constexpr auto fields =
        Fields(Field{"id", &IdPair::id}, Field{"spriteId", &IdPair::spriteId});
  };

  std::vector<IdPair> spriteOverrides = {};
  std::string missingItemSprite = {};

  bool operator==(const BoardItemSpriteDatabase&) const = default;
  static constexpr const char* kName = "BoardItemSpriteDatabase";
  static constexpr auto fields =
      Fields(Field{"spriteOverrides", &BoardItemSpriteDatabase::spriteOverrides},
             Field{"missingItemSprite", &BoardItemSpriteDatabase::missingItemSprite});
};

// The names of the items' pictures: icon->SetSprite(pictures.GetById(item.id)).
class BoardItemDatabase {
 public:
  // Of the sprites it takes those called like "Item-101000" and "OpenChest-200000".
  BoardItemDatabase(const std::vector<std::string>& spriteNames,
                    const BoardItemSpriteDatabase& table,
                    const BoardSpriteOverrideSettings& remoteOverrides);

  // What has no picture is logged and gets a question mark.
  const std::string& GetById(int itemId,
                             BoardItemSpriteType type = BoardItemSpriteType::Simple) const;
  std::string GetLargeById(int itemId,
                           BoardItemSpriteType type = BoardItemSpriteType::Simple) const {
    return GetById(itemId, type) + "@large";
  }
  bool DoesItemExist(int itemId) const;  // has a picture of its own

 private:
  void Index(const std::string& spriteName);

  std::map<std::pair<BoardItemSpriteType, int>, std::string> sprites_;
  std::map<int, int> overrides_;  // an item, and whose picture it gets
  std::string missingItemSprite_;
};
