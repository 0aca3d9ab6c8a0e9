#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"
#include "catalog/characters/name_index.h"

// A face that characters can make.
struct CharacterReactionId {
  std::string reaction = {};
  int id = {};

  bool operator==(const CharacterReactionId&) const = default;
  static constexpr auto fields = Fields(Field{"reaction", &CharacterReactionId::reaction},
                                        Field{"id", &CharacterReactionId::id});
};

enum class CharacterReactionType { Default, Order, Choices };

template <>
struct EnumNames<CharacterReactionType> {
  static constexpr EnumName all[] = {{"Default", CharacterReactionType::Default},
                                     {"Order", CharacterReactionType::Order},
                                     {"Choices", CharacterReactionType::Choices}};
};

struct SpecialCharacterReactionEntry {
  CharacterReactionType specialType = {};
  int reactionId = {};

  static constexpr auto fields =
      Fields(Field{"specialType", &SpecialCharacterReactionEntry::specialType},
             Field{"reactionId", &SpecialCharacterReactionEntry::reactionId});
};

// All reactions. One that is not there is logged, and the default reaction answers for it.
class CharacterReactionsDatabase {
 public:
  struct Table {
    static constexpr const char* kName = "CharacterReactionsDatabase";
    std::vector<CharacterReactionId> entries = {};
    std::vector<SpecialCharacterReactionEntry> specialReactionEntries = {};

    static constexpr auto fields =
        Fields(Field{"entries", &Table::entries},
               Field{"specialReactionEntries", &Table::specialReactionEntries});
  };

  explicit CharacterReactionsDatabase(const Table& table);  // throws when one stands twice

  // By name, or by id written as text. No text at all means the default reaction.
  const CharacterReactionId& Get(std::optional<std::string_view> text) const;
  const CharacterReactionId& Get(int id) const;
  int GetId(std::optional<std::string_view> text) const { return Get(text).id; }
  const CharacterReactionId& GetSpecialReaction(CharacterReactionType type) const;  // may throw
  const std::vector<CharacterReactionId>& Reactions() const { return entries_; }    // by name

 private:
  int SpecialId(CharacterReactionType type) const;
  const CharacterReactionId& Default() const;

  std::vector<CharacterReactionId> entries_;
  NameIndex index_;
};
