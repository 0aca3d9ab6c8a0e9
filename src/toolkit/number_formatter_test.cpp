/*
 * Fixes the exact text of the number functions, mostly through tables of edge cases: grouping,
 * rounding of halves, signs, patterns and units.
 */
#include "toolkit/number_formatter.h"

#include <gtest/gtest.h>

#include "base/error.h"

TEST(NumberFormatter, GroupsThousands) {
  EXPECT_EQ(ToSpacedThousandString(1234567), "1 234 567");
  EXPECT_EQ(ToSpacedThousandString(-123456), "-123 456");
  EXPECT_EQ(ToSpacedThousandString(999), "999");
  // Unsigned 64-bit values have to pass through whole, without a detour over a signed or floating
  // type.
  EXPECT_EQ(ToSpacedThousandString(UINT64_MAX), "18 446 744 073 709 551 615");

  // Hindi groups by two after the first three digits, Arabic must keep the digits 0 to 9, and the
  // empty language falls back to the root locale.
  const struct {
    const char *language, *text;
  } cases[] = {{"en", "1,234,567"}, {"de", "1.234.567"}, {"pt-BR", "1.234.567"},
               {"hi", "12,34,567"}, {"ar", "1,234,567"}, {"", "1,234,567"}};
  for (const auto& [language, text] : cases) {
    EXPECT_EQ(ToLocalizedThousandString(1234567, language), text) << language;
  }
  // Spanish usually leaves four digits ungrouped; the formatter is told to group them all the
  // same.
  EXPECT_EQ(ToLocalizedThousandString(1234, "es"), "1.234");
  EXPECT_THROW(ToLocalizedThousandString(1, "nonsense"), ArgumentError);
}

TEST(NumberFormatter, WritesShares) {
  EXPECT_EQ(ToPercentString(0.256f), "25.6%");
  EXPECT_EQ(ToPercentString(12.5f, false, 0), "1,250");
  // 12.5 is an exact half, so this tells rounding away from zero from rounding to even, which
  // would give 12%.
  EXPECT_EQ(ToPercentString(0.125f, true, 0), "13%");
  EXPECT_EQ(ToInversePercentString(0.25f), "75.0%");
  // The plus is put before whatever the number gives, its own minus included.
  EXPECT_EQ(ToPositivePercentString(-0.1f), "+-10.0%");
  EXPECT_EQ(ToNegativePercentString(0.1f), "-10.0%");
  EXPECT_EQ(ToMultiplierString(1.5f), "1.5x");
  // Zero adds nothing to the joined text.
  EXPECT_EQ(std::string(ToSign(7)) + std::string(ToSign(-7)) + std::string(ToSign(0)), "+-");
}

TEST(NumberFormatter, FollowsPatterns) {
  // The rows cover padding, grouping, dropped zeros on either side of the point, scaling by
  // commas, and a negative value that rounds to zero.
  const struct {
    double value;
    const char *pattern, *text;
  } cases[] = {{7, "00", "07"},
               {-7, "00", "-07"},
               {1234567.8, "#,0", "1,234,568"},
               {5, "#,0", "5"},
               {0, "#", ""},
               {0.5, "#.##", ".5"},
               {1.5, "0.00", "1.50"},
               {1.5, "0.0##", "1.5"},
               {2, "0.##", "2"},
               {12, "0,000", "0,012"},
               {1234567, "0,,.0", "1.2"},
               {-0.2, "0", "0"}};
  for (const auto& [value, pattern, text] : cases) {
    EXPECT_EQ(ToPatternString(value, pattern), text) << pattern;
  }
}

TEST(NumberFormatter, WritesSizes) {
  // 1000 already moves to KB although a KB holds 1024 bytes, hence 1000 / 1024 = 0.98, shown as
  // 1.0. The largest value stays in PB, where the units end.
  const struct {
    uint64_t bytes;
    int places;
    const char* text;
  } cases[] = {{0, 1, "0.0 bytes"},  {999, 1, "999.0 bytes"},  {1000, 1, "1.0 KB"},
               {1023, 2, "1.00 KB"}, {1'572'864, 1, "1.5 MB"}, {UINT64_MAX, 0, "16,384 PB"}};
  for (const auto& [bytes, places, text] : cases) EXPECT_EQ(FormatBytes(bytes, places), text);
}
