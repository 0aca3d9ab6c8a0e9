/*
 * Describes the table of character portraits and the class that answers from it. One part of the
 * table gives each character its sprites by reaction; the other ties a special usage to a
 * character and a reaction. The class copies both into maps when it is built and keeps references
 * to the two databases that turn names into ids.
 */
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"
#include "base/ordered_map.h"

// Only references are needed here, so the full headers are left to the source file.
class CharacterReactionsDatabase;
class CharactersDatabase;

// The screens that always show the same portrait.
enum class SpecialCharacterReactionUsage {
  // GetDefaultPortrait asks for this one, so it needs a row in usageEntries like the others.
  Default,
  LoadingError,
  CloseGamePopup,
  OneTimeOffer,
  Disconnected,
  NotEnoughCurrency,
  NotificationIncentive,
  FeedbackIncentive,
  VersionValidator,
};

template <>
struct EnumNames<SpecialCharacterReactionUsage> {
  using Usage = SpecialCharacterReactionUsage;
  // A new usage needs its line here as well, since the error for a missing row prints the name.
  static constexpr EnumName all[] = {{"Default", Usage::Default},
                                     {"LoadingError", Usage::LoadingError},
                                     {"CloseGamePopup", Usage::CloseGamePopup},
                                     {"OneTimeOffer", Usage::OneTimeOffer},
                                     {"Disconnected", Usage::Disconnected},
                                     {"NotEnoughCurrency", Usage::NotEnoughCurrency},
                                     {"NotificationIncentive", Usage::NotificationIncentive},
                                     {"FeedbackIncentive", Usage::FeedbackIncentive},
                                     {"VersionValidator", Usage::VersionValidator}};
};

struct CharacterReactionSpriteDatabaseEntry {
  // Matched against the id of a CharacterReactionId when the reaction is asked for by name.
  int reactionId = {};
  std::string spritePath = {};

  static constexpr auto fields =
      Fields(Field{"reactionId", &CharacterReactionSpriteDatabaseEntry::reactionId},
             Field{"spritePath", &CharacterReactionSpriteDatabaseEntry::spritePath});
};

struct CharactersSpriteDatabaseEntry {
  int characterId = {};
  std::vector<CharacterReactionSpriteDatabaseEntry> reactions = {};

  static constexpr auto fields =
      Fields(Field{"characterId", &CharactersSpriteDatabaseEntry::characterId},
             Field{"reactions", &CharactersSpriteDatabaseEntry::reactions});
};

struct SpecialCharacterReactionUsageEntry {
  // Without a value this is Default, the first enumerator.
  SpecialCharacterReactionUsage usage = {};
  // Names a portrait together with reactionId, so entries must hold that same pair or the lookup
  // throws.
  int characterId = {};
  int reactionId = {};

  static constexpr auto fields =
      Fields(Field{"usage", &SpecialCharacterReactionUsageEntry::usage},
             Field{"characterId", &SpecialCharacterReactionUsageEntry::characterId},
             Field{"reactionId", &SpecialCharacterReactionUsageEntry::reactionId});
};

// Sets the sprite name too: Large adds "@large" to the path, Cell uses the path as it is.
enum class PortraitSize { Large, Cell };  // 256 and 116 pixels

// The portraits of the characters, as names of sprites. Throws when there is no such portrait.
class CharactersSpriteDatabase {
 public:
  struct Table {
    static constexpr const char* kName = "CharactersSpriteDatabase";
    std::vector<CharactersSpriteDatabaseEntry> entries = {};
    std::vector<SpecialCharacterReactionUsageEntry> usageEntries = {};

    static constexpr auto fields =
        Fields(Field{"entries", &Table::entries}, Field{"usageEntries", &Table::usageEntries});
  };

  // The table is copied and may go afterwards, but both databases must outlive this object.
  CharactersSpriteDatabase(const Table& table, const CharactersDatabase& characters,
                           const CharacterReactionsDatabase& reactions);

  std::string Get(int characterId, int reactionId, PortraitSize size = PortraitSize::Large) const;
  // Without a value, character or reaction means the default one of its database.
  std::string Get(std::optional<std::string_view> character,
                  std::optional<std::string_view> reaction,
                  PortraitSize size = PortraitSize::Large) const;
  std::string GetSpecialUsagePortrait(SpecialCharacterReactionUsage usage) const;
  std::string GetDefaultPortrait() const;

 private:
  // Used only by the lookup by text; the one by ids does not check them against either database.
  const CharactersDatabase& characters_;
  const CharacterReactionsDatabase& reactions_;
  OrderedMap<int, OrderedMap<int, std::string>> sprites_;  // by character, then by reaction
  // The whole row is kept, since the lookup needs both of its ids.
  OrderedMap<SpecialCharacterReactionUsage, SpecialCharacterReactionUsageEntry> usages_;
};
