/*
 * Finds the sprite name of a portrait from a character and a reaction. Names are first resolved to
 * ids by the two databases, special usages by their own table, and both ways end in the lookup by
 * ids. That lookup throws when the pair has no sprite.
 */
#include "catalog/characters/characters_sprite_database.h"

#include <fmt/core.h>

#include "base/error.h"
#include "catalog/characters/character_reactions_database.h"
#include "catalog/characters/characters_database.h"

CharactersSpriteDatabase::CharactersSpriteDatabase(const Table& table,
                                                   const CharactersDatabase& characters,
                                                   const CharacterReactionsDatabase& reactions)
    : characters_(characters), reactions_(reactions) {
  for (const CharactersSpriteDatabaseEntry& character : table.entries) {
    for (const CharacterReactionSpriteDatabaseEntry& reaction : character.reactions) {
      // The character gets its map with its first reaction, so one without reactions is not in
      // sprites_ at all. Rows for the same character share one map.
      sprites_[character.characterId].Add(reaction.reactionId, reaction.spritePath);
    }
  }
  for (const auto& entry : table.usageEntries) usages_.Add(entry.usage, entry);
}

std::string CharactersSpriteDatabase::Get(int characterId, int reactionId,
                                          PortraitSize size) const {
  const auto* portraits = sprites_.Find(characterId);
  // An unknown character and a known one without this reaction end in the same error.
  const std::string* sprite = portraits ? portraits->Find(reactionId) : nullptr;
  if (!sprite) {
    throw InvalidOperationError(
        fmt::format("No sprite found for {} with reaction {}", characterId, reactionId));
  }
  // The table holds the name of the small picture: "x" gives "x@large" for Large and "x" for Cell.
  return size == PortraitSize::Large ? *sprite + "@large" : *sprite;
}

std::string CharactersSpriteDatabase::Get(std::optional<std::string_view> character,
                                          std::optional<std::string_view> reaction,
                                          PortraitSize size) const {
  // An unknown name becomes the default character or reaction here, yet the lookup still throws if
  // that pair has no portrait.
  return Get(characters_.GetId(character), reactions_.GetId(reaction), size);
}

std::string CharactersSpriteDatabase::GetSpecialUsagePortrait(
    SpecialCharacterReactionUsage usage) const {
  const auto* entry = usages_.Find(usage);
  if (!entry) {
    throw InvalidOperationError(
        fmt::format("No sprite found for special usage {}.", NameOf(usage)));
  }
  // No size is passed, so these portraits are always the large ones.
  return Get(entry->characterId, entry->reactionId);
}

std::string CharactersSpriteDatabase::GetDefaultPortrait() const {
  return GetSpecialUsagePortrait(SpecialCharacterReactionUsage::Default);
}
