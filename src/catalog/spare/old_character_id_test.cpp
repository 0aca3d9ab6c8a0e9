/*
 * Checks a named term, the shared bandit term and the edge between a character with an alias and
 * one without.
 */
#include "catalog/spare/old_character_id.h"

#include <gtest/gtest.h>

TEST(OldCharacterId, NamesItsTerms) {
  EXPECT_EQ(GetLocalizationTag(OldCharacterId::Zombie), "Main/alias_zombie");
  EXPECT_EQ(GetLocalizationTag(OldCharacterId::Bandit7), "Main/alias_bandit");
  // Counting on from Odd at 15, Dumpling is 25 and Noodle is 26.
  EXPECT_EQ(GetLocalizationTag(static_cast<OldCharacterId>(25)), "Main/alias_dumpling");
  EXPECT_EQ(GetLocalizationTag(static_cast<OldCharacterId>(26)), "");
}
