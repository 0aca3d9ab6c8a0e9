/*
 * Checks the tags and the text changes on short samples, among them letters of two bytes and
 * numbers that round to zero.
 */
#include "toolkit/rich_text.h"

#include <gtest/gtest.h>

#include "toolkit/colors.h"

TEST(RichText, WrapsAndChangesTexts) {
  EXPECT_EQ(ToRelativeSize("x", 2), "<size=200%>x</size>");
  EXPECT_EQ(ToColor("x", ColorPresets::Guacamole), "<color=#797B3AFF>x</color>");
  EXPECT_EQ(ToEmojiTag("gem"), "<sprite name=gem> ");
  EXPECT_EQ(Truncate("Grüße", 3), "Grü");
  EXPECT_EQ(Truncate("Grüße", 9), "Grüße");
  EXPECT_EQ(ToTitleCase("PlayerEnergyBar"), "Player Energy Bar");
  EXPECT_EQ(ToSentenceCase("PlayerEnergyBar"), "Player energy bar");
  // The C follows a capital, so it begins no word and stays large.
  EXPECT_EQ(ToSentenceCase("aBCd"), "a bCd");
  // The ellipsis becomes one dot, and the ü, which is no mark, survives.
  EXPECT_EQ(SanitizeQuotes("\u201CNearly\u2026\u201D, it\u2019s \u00FC"),
            "\"Nearly.\", it's \u00FC");

  const struct {
    double number;
    const char* text;
  } numbers[] = {{5, "+5"}, {-5, "-5"}, {0, "0"}, {2.4, "+2"}, {-0.4, "0"}};
  for (const auto& [number, text] : numbers) EXPECT_EQ(ToSignedNumber(number), text);
}
