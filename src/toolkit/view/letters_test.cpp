/*
 * Checks that each letter of the game's texts is in one of its fonts and that no word is pieced
 * together from two. Letters holds the font families in the order a language tries them and judges
 * one text at a time, with character sets that Fontconfig reads from the font files. One test runs
 * it over the language names and text files that ship, the other over samples with known answers.
 * The paths are relative, so it has to run from the folder that holds assets and build.
 */
#include <fontconfig/fontconfig.h>
#include <gtest/gtest.h>
#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include <algorithm>
#include <filesystem>
#include <map>

#include "base/json.h"
#include "base/ordered_map.h"
#include "platform/storage/resources.h"
#include "toolkit/languages.h"

// Whoever translates learns here which of his letters the game cannot show.

namespace {

// The fonts of the game, in the order in which one language asks for them.
class Letters {
 public:
  explicit Letters(std::string_view language) {
    families_ = {"Baloo 2"};
    families_.insert(families_.end(), std::begin(kFallbackFonts), std::end(kFallbackFonts));
    const auto japanese = std::ranges::find(families_, kJapaneseFont);
    // Moves the Japanese font to second place and keeps the rest in order: first, a, ja, b becomes
    // first, ja, a, b. This relies on the font being one of kFallbackFonts.
    if (language == "ja") std::rotate(families_.begin() + 1, japanese, japanese + 1);
  }

  // What is wrong with a text: "" when all its letters are there, and no word needs two fonts.
  std::string Complaint(const std::string& text) const {
    const auto unicode = icu::UnicodeString::fromUTF8(text);
    std::string fontOfWord;
    // Steps by code point, so a letter stored as two UTF-16 units is looked up whole.
    for (int i = 0; i < unicode.length(); i = unicode.moveIndex32(i, 1)) {
      const UChar32 letter = unicode.char32At(i);
      std::string sign;
      icu::UnicodeString(letter).toUTF8String(sign);
      if (letter == '\n') continue;
      const std::string font = FontWith(letter);
      if (font.empty()) return "no font has " + sign;
      // Digits, spaces and punctuation end a word, so they may come from another font than the
      // letters around them.
      if (!u_isalpha(letter)) {
        fontOfWord.clear();
        continue;
      }
      if (!fontOfWord.empty() && fontOfWord != font) {
        return sign + " is in " + font + ", what stands before it in " + fontOfWord;
      }
      fontOfWord = font;
    }
    return "";
  }

 private:
  std::string FontWith(UChar32 letter) const {
    static const std::map<std::string, FcCharSet*> fonts = ReadFonts();
    for (const std::string& family : families_) {
      // A family without a file in the folder makes at() throw, so a missing font is not mistaken
      // for a missing letter.
      if (FcCharSetHasChar(fonts.at(family), static_cast<FcChar32>(letter))) return family;
    }
    return "";
  }
  static std::map<std::string, FcCharSet*> ReadFonts() {
    std::map<std::string, FcCharSet*> fonts;
    for (const auto& file : std::filesystem::directory_iterator("build/assets/Fonts")) {
      if (file.path().extension() != ".ttf") continue;
      int count = 0;
      const auto* name = reinterpret_cast<const FcChar8*>(file.path().c_str());
      FcPattern* font = FcFreeTypeQuery(name, 0, nullptr, &count);
      FcChar8* family = nullptr;
      FcCharSet* letters = nullptr;
      FcPatternGetString(font, FC_FAMILY, 0, &family);
      FcPatternGetCharSet(font, FC_CHARSET, 0, &letters);
      // The pattern owns both the name and the set; the copy keeps the set alive after the pattern
      // is destroyed.
      fonts[reinterpret_cast<const char*>(family)] = FcCharSetCopy(letters);
      FcPatternDestroy(font);
    }
    return fonts;
  }

  std::vector<std::string> families_;
};

}  // namespace

TEST(Letters, TheGameHasAllThatItsTextsNeed) {
  const Resources assets({"assets", "build/assets"});
  int texts = 0;
  for (const LanguageInfo& language : kLanguages) {
    const Letters letters(language.code);
    EXPECT_EQ(letters.Complaint(std::string(language.displayName)), "") << language.name;
    const std::string folder = "Texts/" + std::string(language.texts);
    for (const std::string& file : assets.List(folder, ".json")) {
      const std::string text = assets.Read(folder + "/" + file).value();
      for (const auto& [term, words] : FromJson<OrderedMap<std::string, std::string>>(text)) {
        EXPECT_EQ(letters.Complaint(words), "") << folder << "/" << file << ": " << term;
        ++texts;
      }
    }
  }
  // Keeps the test from passing when the text folders are empty or not found.
  EXPECT_GT(texts, 1000);
}

TEST(Letters, MissingOnesAndMixedWordsAreFound) {
  EXPECT_EQ(Letters("ko").Complaint("레벨 3: 좋아요!"), "");
  EXPECT_EQ(Letters("ja").Complaint("設定、音楽。"), "");
  EXPECT_EQ(Letters("zh-CN").Complaint("设置，音乐。"), "");
  EXPECT_EQ(Letters("ko").Complaint("뷁힣"), "no font has 힣");
  EXPECT_NE(Letters("zh-CN").Complaint("日本語"), "");  // in two fonts
}
