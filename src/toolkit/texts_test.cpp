/*
 * Checks the counting of places, the errors logged for a wrong count, the Roman and camel case
 * forms, and the writing of dictionaries. A LogListener collects log texts so that a test can
 * compare them word for word.
 */
#include "toolkit/texts.h"

#include <gtest/gtest.h>

#include <optional>
#include <utility>
#include <vector>

#include "base/error.h"
#include "base/log.h"
#include "base/ordered_map.h"

// In "{0\n} {1}" the line break ends the first place uncounted, which leaves 1. In "} {x} }{" the
// stray closing braces are passed over and the last opening one finds no end.
TEST(Texts, CountsOpenPlaces) {
  const struct {
    const char* term;
    int count;
  } cases[] = {{"Win {0} of {1}", 2}, {"{}", 1},        {"plain", 0},    {"{{0}}", 1},
               {"open { only", 0},    {"{0\n} {1}", 1}, {"} {x} }{", 1}, {"", 0}};
  for (const auto& [term, count] : cases) EXPECT_EQ(CountArguments(term), count) << term;
}

TEST(Texts, ReportsAWrongNumberOfPlaces) {
  std::vector<std::string> errors;
  const LogListener listener([&](const LogEntry& entry) { errors.push_back(entry.text); });
  EXPECT_TRUE(MatchesArguments("{0} left", 1));
  EXPECT_TRUE(errors.empty());
  EXPECT_FALSE(MatchesArguments("{0} left", 2));
  // An empty text is logged even where no places are expected, yet it still counts as a match.
  EXPECT_TRUE(MatchesArguments("", 0));
  EXPECT_EQ(errors, (std::vector<std::string>{
                        "Term: {0} left doesn't contain expected number of arguments: 2.",
                        "Term:  is null or empty."}));
}

TEST(Texts, WritesNumbersAndNames) {
  EXPECT_EQ(ToRoman(0), "");
  EXPECT_EQ(ToRoman(1994), "MCMXCIV");
  EXPECT_EQ(ToRoman(3999), "MMMCMXCIX");
  EXPECT_THROW(ToRoman(4000), ArgumentError);
  EXPECT_THROW(ToRoman(-1), ArgumentError);
  EXPECT_EQ(ToCamelCase("PlayerLevel"), "playerLevel");
  EXPECT_EQ(ToCamelCase(""), "");

  using Amounts = std::vector<std::pair<std::string, int>>;
  // A vector of pairs will do as a dictionary, since the template just iterates and unpacks two
  // parts.
  EXPECT_EQ(DictionaryWithAmountToString(Amounts{{"wood", 10}, {"stone", 3}}), "wood#10/stone#3");
  EXPECT_EQ(DictionaryWithAmountToString(Amounts{{"a", 1}, {"b", -2}}, ':', ','), "a:1,b:-2");
}

TEST(Texts, WriteDictionariesForTheLog) {
  EXPECT_EQ(ToFormattedString(OrderedMap<int, int>{{1, 10}, {2, 20}}), "{1 = 10}, {2 = 20}");
  // The empty optional picks the overload of TextOf that yields an empty text.
  EXPECT_EQ(ToFormattedString(OrderedMap<int, std::optional<int>>{{1, {}}}), "{1 = }");
}
