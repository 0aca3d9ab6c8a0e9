/*
 * Checks the character tables in two ways: against the game's own assets for names, defaults and
 * portraits, and against small handwritten tables for what they refuse. The fixture loads the
 * tables anew for each of its tests and gathers the logged errors, so a test can tell a silent
 * default from a logged one. Emoji tags need no assets, since they are built from the type alone.
 */
#include <gmock/gmock.h>

#include "base/testing/logged_errors.h"
#include "catalog/characters/character_reactions_database.h"
#include "catalog/characters/characters_database.h"
#include "catalog/characters/characters_sprite_database.h"
#include "catalog/characters/emoji.h"
#include "toolkit/resources_database.h"

namespace {

struct CharacterTables : testing::Test {
  const Resources assets{{"assets"}};
  const CharactersDatabase characters{LoadDatabase<CharactersDatabase::Table>(assets)};
  const CharacterReactionsDatabase reactions{
      LoadDatabase<CharacterReactionsDatabase::Table>(assets)};
  // Built from the two tables above, so it must stand after them: members are initialised in the
  // order of their declaration.
  const CharactersSpriteDatabase portraits{LoadDatabase<CharactersSpriteDatabase::Table>(assets),
                                           characters, reactions};
  LoggedErrors errors;
};

TEST_F(CharacterTables, FindByNameOrNumberAndFallBackToTheDefault) {
  EXPECT_EQ(characters.GetId("dara"), 4);
  // A text may also hold an id: spaces and a plus sign are passed over, so " +4 " means 4. No name
  // at all gives the default without a log.
  EXPECT_EQ(characters.Get(" +4 ").name, "dara");
  EXPECT_EQ(characters.Get(std::nullopt).name, "pell");
  EXPECT_THAT(errors.texts, testing::IsEmpty());

  // Names are case-sensitive, so "Dara" is unknown. An unknown name or number gives the default
  // and logs one error, in the order of the calls.
  EXPECT_EQ(characters.Get("Dara").name, "pell");
  EXPECT_EQ(characters.Get("99").name, "pell");
  // Only the reaction is unknown here, so the character stays toast and the default reaction takes
  // its place.
  EXPECT_EQ(portraits.Get("toast", "smug"), "toast-work@large");
  EXPECT_THAT(errors.texts, testing::ElementsAre("No CharacterId found for Dara.",
                                                 "No CharacterId found for character with id: 99.",
                                                 "No CharacterReactionId found for smug."));
}

TEST_F(CharacterTables, EverybodyHasEveryPortrait) {
  for (const CharacterId& character : characters.Characters()) {
    for (const CharacterReactionId& reaction : reactions.Reactions()) {
      EXPECT_THAT(portraits.Get(character.id, reaction.id), testing::StartsWith(character.name));
    }
  }
  EXPECT_EQ(portraits.GetSpecialUsagePortrait(SpecialCharacterReactionUsage::NotEnoughCurrency),
            "toast-no@large");
  // Ids that lead to no portrait throw, while unknown names fall back.
  EXPECT_THROW(portraits.Get(1, 9), InvalidOperationError);
}

TEST(CharactersDatabase, RefusesDoublesAndNeverGuessesARole) {
  using Table = CharactersDatabase::Table;
  EXPECT_THROW(CharactersDatabase(Table{{{"pell", 1}, {"fenn", 1}}}), FormatError);
  // Only the Default role is given out: asking for another one throws and does not answer with
  // pell.
  const CharactersDatabase characters(Table{{{"pell", 1}}, {{CharacterType::Default, 1}}});
  EXPECT_THROW(characters.GetSpecialCharacter(CharacterType::Unknown), InvalidOperationError);
}

TEST(EmojiInfo, WritesTags) {
  EXPECT_EQ(EmojiInfo::ToEmojiTag(EmojiType::Soft), "<sprite name=Soft0> ");
  EXPECT_EQ(EmojiInfo::ToEmojiTag(EmojiType::Hard, 0.8f), "<size=80%><sprite name=Hard> </size>");
  // Return is 10, so 11 is the first value past the enum.
  EXPECT_THROW(EmojiInfo::GetEmojiName(static_cast<EmojiType>(11)), InvalidOperationError);
}

}  // namespace
