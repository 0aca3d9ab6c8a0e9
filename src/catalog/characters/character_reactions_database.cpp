/*
 * Looks up character reactions by name, id or special role. The constructor sorts the entries and
 * fills index_, which turns a key into a place in entries_. A lookup that finds nothing is logged
 * and ends in Default, which throws if the table has no usable default.
 */
#include "catalog/characters/character_reactions_database.h"

#include <algorithm>

#include "base/error.h"
#include "base/log.h"
#include "base/parse.h"

CharacterReactionsDatabase::CharacterReactionsDatabase(const Table& table)
    : entries_(table.entries) {
  // Sorting has to come before indexing, because the index keeps places in entries_; moving
  // entries later would make them point to the wrong ones.
  std::ranges::sort(entries_, {}, &CharacterReactionId::reaction);
  for (const CharacterReactionId& entry : entries_) index_.AddEntry(entry.reaction, entry.id);
  for (const SpecialCharacterReactionEntry& special : table.specialReactionEntries) {
    index_.AddRole(static_cast<int>(special.specialType), special.reactionId);
  }
}

const CharacterReactionId& CharacterReactionsDatabase::Get(
    std::optional<std::string_view> text) const {
  if (!text) return Default();
  // A number is tried as an id only, so "7" never finds a reaction that is named 7.
  if (const std::optional<int> id = ParseInt(*text)) return Get(*id);
  if (const auto place = index_.PlaceOf(*text)) return entries_[*place];
  LogError("No CharacterReactionId found for {}.", *text);
  return Default();
}

const CharacterReactionId& CharacterReactionsDatabase::Get(int id) const {
  if (const auto place = index_.PlaceOf(id)) return entries_[*place];
  LogError("No CharacterReactionId found for character with id: {}.", id);
  return Default();
}

const CharacterReactionId& CharacterReactionsDatabase::GetSpecialReaction(
    CharacterReactionType type) const {
  return Get(SpecialId(type));
}

int CharacterReactionsDatabase::SpecialId(CharacterReactionType type) const {
  // Only the role is checked here. The id it gives may be absent from the entries, and the callers
  // deal with that.
  if (const auto id = index_.IdOfRole(static_cast<int>(type))) return *id;
  throw InvalidOperationError(
      fmt::format("No CharacterReactionId is set for special reaction type: {} in {}.",
                  NameOf(type), Table::kName));
}

const CharacterReactionId& CharacterReactionsDatabase::Default() const {
  // Asks the index directly, because Get falls back on Default and the two would call each other
  // without end.
  const auto place = index_.PlaceOf(SpecialId(CharacterReactionType::Default));
  if (!place) throw InvalidOperationError("the default reaction is not in the table");
  return entries_[*place];
}
