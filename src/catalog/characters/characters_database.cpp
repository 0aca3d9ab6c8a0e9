/*
 * Looks up characters by name, id or special role, from a sorted copy of the table. Text is turned
 * into an id or a name, index_ gives the place, and entries_ gives the character. The references
 * handed out point into entries_, so they last as long as the database does.
 */
#include "catalog/characters/characters_database.h"

#include <algorithm>

#include "base/error.h"
#include "base/log.h"
#include "base/parse.h"

CharactersDatabase::CharactersDatabase(const Table& table) : entries_(table.entries) {
  std::ranges::sort(entries_, {}, &CharacterId::name);
  // Entries are added in their sorted order, so that the places in the index match those in
  // entries_.
  for (const CharacterId& entry : entries_) index_.AddEntry(entry.name, entry.id);
  for (const SpecialCharacterEntry& special : table.specialCharacterEntries) {
    index_.AddRole(static_cast<int>(special.specialType), special.characterId);
  }
}

const CharacterId& CharactersDatabase::Get(std::optional<std::string_view> text) const {
  if (!text) return Default();
  // Text that reads as a number is settled by id; an unknown id goes to the default and is not
  // tried as a name.
  if (const std::optional<int> id = ParseInt(*text)) return Get(*id);
  if (const auto place = index_.PlaceOf(*text)) return entries_[*place];
  LogError("No CharacterId found for {}.", *text);
  return Default();
}

const CharacterId& CharactersDatabase::Get(int id) const {
  if (const auto place = index_.PlaceOf(id)) return entries_[*place];
  LogError("No CharacterId found for character with id: {}.", id);
  return Default();
}

const CharacterId& CharactersDatabase::GetSpecialCharacter(CharacterType type) const {
  // Throws when the role is not set, but a role whose id is unknown is logged and gives the
  // default character.
  return Get(SpecialId(type));
}

int CharactersDatabase::SpecialId(CharacterType type) const {
  if (const auto id = index_.IdOfRole(static_cast<int>(type))) return *id;
  throw InvalidOperationError(fmt::format(
      "No CharacterType is set for special character type: {} in {}.", NameOf(type), Table::kName));
}

const CharacterId& CharactersDatabase::Default() const {
  const auto place = index_.PlaceOf(SpecialId(CharacterType::Default));
  // The last fallback: with no default entry there is nobody left to answer.
  if (!place) throw InvalidOperationError("the default character is not in the table");
  return entries_[*place];
}
