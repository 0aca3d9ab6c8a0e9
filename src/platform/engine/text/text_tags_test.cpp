/*
 * Checks the reading of tags in two ways. A table compares the plain text and the kinds of runs
 * for known, broken and unknown tags, and one nested text then checks the bytes, sizes and names
 * that the runs carry. Both read with a size of 40 outside the tags.
 */
#include "platform/engine/text/text_tags.h"

#include <gmock/gmock.h>

namespace {

using Kind = TaggedText::Kind;

TEST(TextTags, KnownOnesAreTakenOutAndOthersStay) {
  struct Case {
    std::string text;
    std::string plain;
    std::vector<Kind> runs;
  };
  // A refused opening tag stays as text, yet its closing tag is taken out all the same, as
  // "</color>" after "<color=mud>" shows.
  const std::vector<Case> cases{
      {"plain", "plain", {}},
      {"<b>bold</b> <i>thin</i>", "bold thin", {Kind::Bold, Kind::Italic}},
      {"<color=#FF8800>a</color><color=#FF880080>b</color><color=green>c</color>",
       "abc",
       {Kind::Color, Kind::Color, Kind::Color}},
      {"<size=24>a</size><size=\"80%\">b</size>", "ab", {Kind::Size, Kind::Size}},
      {"<nobr>a\vb\fc\u0085d</nobr>", "a\nb\nc\nd", {Kind::NoBreak}},
      {"<nobr>3 h 20</nobr>", "3 h 20", {Kind::NoBreak}},
      {"<sprite name=Clock> 5", "\uFFFC 5", {Kind::Sprite}},
      {"<b>to the end", "to the end", {Kind::Bold}},
      {"a</b>b", "ab", {}},
      {"1 < 2 > 0 <3 <unknown> <b", "1 < 2 > 0 <3 <unknown> <b", {}},
      {"<<b>x</b>>", "<x>", {Kind::Bold}},
      {"<color=mud>a</color> <size=-5>b</size> <size=9999>c",
       "<color=mud>a <size=-5>b <size=9999>c",
       {}},
      {"<b=1><link><sprite name=>", "<b=1><link><sprite name=>", {}},
      {"<b></b>", "", {}},
  };
  for (const Case& c : cases) {
    const TaggedText read = ReadTags(c.text, 40);
    EXPECT_EQ(read.plain, c.plain) << c.text;
    std::vector<Kind> kinds;
    for (const auto& run : read.runs) kinds.push_back(run.kind);
    EXPECT_EQ(kinds, c.runs) << c.text;
  }
}

TEST(TextTags, RunsKnowTheirPlaceAndValue) {
  // The sprite takes three bytes, so the plain text has a at 0, b at 1, the sprite from 2 to 5,
  // then c, d and e at 5, 6 and 7. The size closes before the bold that was opened inside it.
  const TaggedText read = ReadTags(
      "a<size=50%>b<sprite name=\"gem\"><b>c</size>d</b><link=\"https://x.y/?a=b\">e</link>", 40);
  EXPECT_EQ(read.plain, "ab\uFFFCcde");
  // Ends the test when the count differs, since the next lines index four runs.
  ASSERT_EQ(read.runs.size(), 4u);
  const auto& [size, sprite, bold, link] =
      std::tie(read.runs[0], read.runs[1], read.runs[2], read.runs[3]);
  EXPECT_EQ(size.size, 20);
  EXPECT_EQ(std::pair(size.from, size.to), std::pair(std::size_t{1}, std::size_t{6}));
  EXPECT_EQ(sprite.name, "gem");
  EXPECT_EQ(sprite.size, 20) << "as large as the letters around it";
  EXPECT_EQ(std::pair(bold.from, bold.to), std::pair(std::size_t{5}, std::size_t{7}));
  EXPECT_EQ(link.name, "https://x.y/?a=b");
}

}  // namespace
