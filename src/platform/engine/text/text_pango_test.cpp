/*
 * Tests the text setter through its public interface, with the fonts and styles in the asset
 * folders. Expected sizes mostly come from setting other texts and comparing, so few numbers
 * depend on the font. Each test starts with a fresh setter from the fixture; where fonts are
 * changed, measurements for comparison with the old ones are taken first. Folder paths are
 * relative, so the working directory matters.
 */
#include "platform/engine/text/text_pango.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "base/error.h"
#include "base/log.h"
#include "platform/engine/text/text_picture.h"

namespace {

class TextTest : public testing::Test {
 protected:
  // Width comes before style here, the reverse of TextSetter::Set, so that tests can leave out
  // either the style or both.
  std::shared_ptr<const SetText> Set(std::string_view text, float width = 0, TextStyle style = {}) {
    return texts_->Set(text, style, width);
  }

  static TextSettings Settings(std::size_t memory = 1 << 20) {
    return {{"assets", "build/assets"}, "build/fonts", memory};
  }

  std::unique_ptr<TextSetter> texts_ = CreateTextSetter(Settings());
};

TEST_F(TextTest, MeasuresAndWraps) {
  const Vec2 plain = Set("Tap to drop tools")->Size();
  EXPECT_GT(plain.x, 200);
  EXPECT_LT(plain.x, 400);
  // Twice the default size of 40.
  EXPECT_NEAR(Set("Tap to drop tools", 0, {.size = 80})->Size().x, 2 * plain.x, 1);
  EXPECT_NEAR(Set("<size=50%>Tap to drop tools</size>")->Size().x, plain.x / 2, 1);
  EXPECT_GT(Set("<b>Tap to drop tools</b>")->Size().x, plain.x);
  EXPECT_EQ(Set("<color=#FF0000>Tap to drop tools</color>")->Size(), plain);

  const auto wrapped = Set("Tap to drop tools", 210);
  EXPECT_EQ(wrapped->LineCount(), 2);
  EXPECT_EQ(wrapped->Size().x, Set("Tap to drop")->Size().x) << "as wide as its longest line";
  const auto centered = Set("Tap to drop <link=a>tools</link>", 210, {.align = TextAlign::Center});
  EXPECT_EQ(centered->Size(), wrapped->Size());
  // The shorter second line is indented by half the difference: with widths of 180 and 80 the link
  // starts at 50, and the points tried are 47 and 53. A height of 1.5 lines is the middle of the
  // second line.
  const float indent = (wrapped->Size().x - Set("tools")->Size().x) / 2;
  EXPECT_EQ(centered->LinkAt({indent - 3, plain.y * 1.5f}), "");
  EXPECT_EQ(centered->LinkAt({indent + 3, plain.y * 1.5f}), "a");
  EXPECT_NEAR(wrapped->Size().y, 2 * plain.y, 1);
  EXPECT_EQ(Set("one\ntwo\nthree")->LineCount(), 3);
  // A word wider than the line is broken inside.
  EXPECT_GT(Set("averyveryverylongwordwithoutend", 200)->LineCount(), 1);

  // "in 3 h 20 min" breaks somewhere in the time, or as a whole before it.
  const float part = Set("Back in 3 h")->Size().x + 1;
  // All 14 count, also the space where the line breaks: 4 letters, a space, 2 letters, a space,
  // then "3 h 20" with 6.
  EXPECT_EQ(Set("Back in 3 h 20", part)->GlyphCount(), 14);
  const auto together = Set("Back in <nobr>3 h 20</nobr><link=a> x</link>", part);
  EXPECT_EQ(together->LineCount(), 2);
  const float lineHeight = together->Size().y / 2;
  // The point hits the link only if the whole time has moved to the second line; with a part of it
  // left above, the x would stand further left.
  EXPECT_EQ(together->LinkAt({Set("3 h 20 ")->Size().x + 3, lineHeight * 1.5f}), "a");
}

TEST_F(TextTest, EvenLinesLeaveNoWordAlone) {
  constexpr TextStyle kEven = {.isEven = true};
  const std::string text = "Turns things that would rather not.";
  // Just too narrow for the whole text, so usual wrapping leaves "not." alone on the second line.
  const float almost = Set(text)->Size().x - 5;
  EXPECT_EQ(Set(text, almost)->Size().x, Set("Turns things that would rather")->Size().x);
  const auto even = Set(text, almost, kEven);
  EXPECT_EQ(even->LineCount(), 2);
  EXPECT_EQ(even->Size().x, Set("Turns things that\nwould rather not.")->Size().x);

  // For these the even style must change neither the number of lines nor the size.
  for (const char* untouched : {"One. Two. Three.", "Short.\nAs it was written.",
                                "averyveryverylongwordwithoutend and more"}) {
    const auto usual = Set(untouched, 500);
    EXPECT_EQ(Set(untouched, 500, kEven)->LineCount(), usual->LineCount()) << untouched;
    EXPECT_EQ(Set(untouched, 500, kEven)->Size(), usual->Size()) << untouched;
  }
}

TEST_F(TextTest, KoreanWordsStayWholeUnlessLongerThanALine) {
  texts_->SetFallbackFonts({"Jua"});
  const float word = Set("물어보세요.")->Size().x;
  // Room for the longer word but not for both, so the break must fall on the space. The narrower
  // width further down forces a break within the word.
  const auto wrapped = Set("빵을 물어보세요.", word + 5);
  EXPECT_EQ(wrapped->LineCount(), 2);
  EXPECT_EQ(wrapped->Size().x, word);
  EXPECT_LE(Set("빵을 물어보세요.", word - 5)->Size().x, word - 5);
}

TEST_F(TextTest, LinesInOtherLettersStandAsInTheMainFont) {
  texts_->SetFallbackFonts({"Jua", "ZCOOL KuaiLe", "Rounded Mplus 1c Bold"});
  const TextStyle style{.lineSpacing = 0.75f};
  const float one = Set("day 4", 0, style)->Size().y;
  const float two = Set("day 4\nday 5", 0, style)->Size().y;
  // Gives the height of the topmost ink in the text's measure. Pixels lie row by row, so index /
  // width is the row: the first ink at 130 in a width of 40 is in row 3. At scale 1 a row is one
  // unit.
  const auto topOfInk = [&](std::string_view text) {
    const auto set = std::dynamic_pointer_cast<const PaintableText>(Set(text, 0, style));
    const PaintableText::Painted painted = set->Paint(1);
    const std::vector<std::uint32_t>& ink = painted.pixels.data;
    const auto first = std::find_if(ink.begin(), ink.end(), [](auto pixel) { return pixel != 0; });
    return painted.place.y + static_cast<float>((first - ink.begin()) / painted.pixels.width);
  };
  for (const std::string day : {"天", "일", "日の", "День"}) {
    EXPECT_NEAR(Set(day, 0, style)->Size().y, one, 0.1f) << day;
    EXPECT_NEAR(Set(day + "4\n" + day, 0, style)->Size().y, two, 0.1f) << day;
    // A digit from the main font beside the letters must not move the top of the ink by more than
    // a pixel.
    EXPECT_NEAR(topOfInk(day), topOfInk(day + "4"), 1) << day;
  }
}

TEST_F(TextTest, NumbersLookLikeTheWordsAroundThem) {
  // Both sizes are taken before the fonts change, as the setter then sets these texts anew.
  const Vec2 time = Set("12:40")->Size();
  const Vec2 name = Set("Tap 12")->Size();
  texts_->SetFallbackFonts({"Jua"});
  texts_->SetLanguageFont("Jua");
  // Without Latin letters the time takes the language font, which alters its width but not the
  // line height. "Tap 12" has Latin letters and stays as it was.
  EXPECT_NE(Set("12:40")->Size().x, time.x);
  EXPECT_NEAR(Set("12:40")->Size().y, time.y, 0.1f);
  EXPECT_EQ(Set("Tap 12")->Size(), name);
}

TEST_F(TextTest, CountsGlyphsAndFindsLinksAndSprites) {
  // Tags and the line break do not count; the space does.
  EXPECT_EQ(Set("<b>Ab</b> c\nd")->GlyphCount(), 5);
  EXPECT_EQ(Set("e\u0301te\u0301")->GlyphCount(), 3) << "an accent is part of its letter";
  EXPECT_EQ(Set("")->GlyphCount(), 0);

  const auto text = Set("Read <link=\"https://a.b\">the <b>rules</b></link> <sprite name=gem> now");
  const float from = Set("Read ")->Size().x;
  const float middle = text->Size().y / 2;
  EXPECT_EQ(text->LinkAt({from - 5, middle}), "");
  EXPECT_EQ(text->LinkAt({from + 5, middle}), "https://a.b");
  // The bold tag inside the link must not end it.
  EXPECT_EQ(text->LinkAt({from + Set("the ru")->Size().x, middle}), "https://a.b");
  EXPECT_EQ(text->LinkAt({from + 5, -5}), "");
  EXPECT_EQ(text->LinkAt({text->Size().x - 5, middle}), "");

  ASSERT_EQ(text->Sprites().size(), 1u);
  const SetText::InlineSprite& gem = text->Sprites()[0];
  EXPECT_EQ(gem.name, "gem");
  // Counted from 0: "Read " has 5 glyphs, "the " 4, "rules" 5 and the space 1, so the sprite is
  // number 15.
  EXPECT_EQ(gem.glyph, 15);
  EXPECT_NEAR(gem.place.Right(), text->Size().x - Set(" now")->Size().x, 1.5f);
  EXPECT_GE(gem.place.y, 0);
  EXPECT_LE(gem.place.Bottom(), text->Size().y);
}

TEST_F(TextTest, EqualTextIsSetOnceAndUnusedTextForgotten) {
  const auto first = Set("Same");
  // Compares pointers: the very same object is expected, not just an equal one.
  EXPECT_EQ(first, Set("Same"));
  EXPECT_NE(first, Set("Same", 300));
  EXPECT_NE(first, Set("Same", 0, {.size = 41}));

  texts_ = CreateTextSetter(Settings(100'000));
  const auto kept = Set("Kept");
  // A weak pointer sees when the text is destroyed without keeping it alive itself.
  std::weak_ptr<const SetText> unused = Set("Unused");
  EXPECT_FALSE(unused.expired());
  // Each text counts for at least 2048 bytes, so a hundred exceed 200000, twice the limit, and
  // force at least one sweep. "Kept" survives because the test holds it.
  for (int i = 0; i < 100; ++i) Set("Number " + std::to_string(i));
  EXPECT_TRUE(unused.expired());
  EXPECT_EQ(kept, Set("Kept"));
  texts_.reset();
  EXPECT_EQ(kept->GlyphCount(), 4) << "a text lives without its setter";
}

TEST_F(TextTest, BrokenInputIsShownNotTrusted) {
  // The length is given because the zero byte would end a plain string. 0xFF never occurs in
  // UTF-8, and 0xC3 lacks the byte that must follow it.
  EXPECT_GT(Set(std::string_view("a\0b\xFF\xC3", 5))->Size().x, 0);
  std::vector<std::string> warnings;
  const LogListener listener([&](const LogEntry& entry) { warnings.push_back(entry.text); });
  EXPECT_EQ(texts_->Style("nothing"), TextStyle{});
  EXPECT_EQ(texts_->Style("nothing"), TextStyle{});
  EXPECT_EQ(texts_->Style("counter").align, TextAlign::Center);
  // Two requests for the unknown name give one warning, and the known style "counter" adds none.
  EXPECT_EQ(warnings.size(), 1u);
  EXPECT_THROW(CreateTextSetter({{"/nowhere"}}), Error);
}

}  // namespace
