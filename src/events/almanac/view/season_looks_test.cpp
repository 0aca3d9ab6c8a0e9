/*
 * Pins down what the lookups answer for ids they know and ids they do not.
 */
#include "events/almanac/view/season_looks.h"

#include <gtest/gtest.h>

TEST(SeasonLooks, EveryMonthHasABadge) {
  const BadgeIconDatabase icons = {.defaultZidezadePassEventBadge = "almanac",
                                   .zidezadePassBadges = {{7, "snowman"}}};
  EXPECT_EQ(icons.GetZidezadePassIconById(7), "snowman");
  EXPECT_EQ(icons.GetZidezadePassIconById(8), "almanac");
}

TEST(SeasonLooks, AreFoundByTheirId) {
  // Id 3 sits at index 1, so a lookup that took ids for positions would fail both checks.
  const ZidezadePassEventSkinDatabase skins = {.entries = {{.id = 0}, {.id = 3}}};
  EXPECT_EQ(skins.Find(3), &skins.entries[1]);
  EXPECT_EQ(skins.Find(1), nullptr);
}
