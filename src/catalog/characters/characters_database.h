#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"
#include "base/geometry.h"
#include "catalog/characters/name_index.h"

// Somebody who speaks, asks or orders.
struct CharacterId {
  std::string name = {};  // by which content knows him
  int id = {};
  Color color = {};        // of his name plate
  std::string alias = {};  // the term of his name

  bool operator==(const CharacterId&) const = default;
  static constexpr auto fields =
      Fields(Field{"name", &CharacterId::name}, Field{"id", &CharacterId::id},
             Field{"color", &CharacterId::color}, Field{"alias", &CharacterId::alias});
};

enum class CharacterType { Default, MainCharacter, Unknown };

template <>
struct EnumNames<CharacterType> {
  static constexpr EnumName all[] = {{"Default", CharacterType::Default},
                                     {"MainCharacter", CharacterType::MainCharacter},
                                     {"Unknown", CharacterType::Unknown}};
};

struct SpecialCharacterEntry {
  CharacterType specialType = {};
  int characterId = {};

  static constexpr auto fields = Fields(Field{"specialType", &SpecialCharacterEntry::specialType},
                                        Field{"characterId", &SpecialCharacterEntry::characterId});
};

// All characters. One that is not there is logged, and the default character answers for him.
class CharactersDatabase {
 public:
  struct Table {
    static constexpr const char* kName = "CharactersDatabase";
    std::vector<CharacterId> entries = {};
    std::vector<SpecialCharacterEntry> specialCharacterEntries = {};

    static constexpr auto fields =
        Fields(Field{"entries", &Table::entries},
               Field{"specialCharacterEntries", &Table::specialCharacterEntries});
  };

  explicit CharactersDatabase(const Table& table);  // throws when one stands twice

  // By name, or by id written as text. No text at all means the default character.
  const CharacterId& Get(std::optional<std::string_view> text) const;
  const CharacterId& Get(int id) const;
  int GetId(std::optional<std::string_view> text) const { return Get(text).id; }
  const CharacterId& GetSpecialCharacter(CharacterType type) const;  // throws when nobody has it
  const std::vector<CharacterId>& Characters() const { return entries_; }  // ordered by name

 private:
  int SpecialId(CharacterType type) const;
  const CharacterId& Default() const;

  std::vector<CharacterId> entries_;
  NameIndex index_;
};
