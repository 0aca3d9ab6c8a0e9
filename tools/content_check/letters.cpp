/*
 * Finds out which characters each font file covers and judges texts by that. The constructor sets
 * the order of the font families for a language and fills a map from family to characters with the
 * help of fontconfig. Complaint walks through a text by code point and asks FontWith for the first
 * family that has each one. It stops at the first fault: a character in no family, or a word whose
 * letters come from two.
 */
#include "letters.h"

#include <fontconfig/fontconfig.h>
#include <unicode/uchar.h>
#include <unicode/unistr.h>
#include <unicode/uscript.h>

#include <algorithm>
#include <array>

#include "toolkit/languages.h"

namespace {

std::set<char32_t> LettersIn(const FcCharSet* letters) {
  std::set<char32_t> found;
  std::array<FcChar32, FC_CHARSET_MAP_SIZE> map = {};
  FcChar32 next = 0;
  // Each page is a block of 256 code points, given as a bitmap of eight 32-bit words; page is the
  // first code point of the block. For page 0x100, bit 33 is bit 1 of word 1 and stands for 0x121.
  for (FcChar32 page = FcCharSetFirstPage(letters, map.data(), &next); page != FC_CHARSET_DONE;
       page = FcCharSetNextPage(letters, map.data(), &next)) {
    for (FcChar32 bit = 0; bit < 32 * map.size(); ++bit) {
      // The code points come in rising order, so end() is the right hint and each insertion is
      // cheap.
      if (map[bit / 32] >> bit % 32 & 1) found.insert(found.end(), page + bit);
    }
  }
  return found;
}

bool IsLatin(UChar32 letter) {
  // ICU functions do nothing when they are handed an error code that already holds a failure, so
  // it has to start at zero.
  UErrorCode error = U_ZERO_ERROR;
  return uscript_getScript(letter, &error) == USCRIPT_LATIN;
}

}  // namespace

Letters::Letters(const std::filesystem::path& fonts, std::string_view languageCode) {
  families_ = {"Baloo 2"};
  families_.insert(families_.end(), std::begin(kFallbackFonts), std::end(kFallbackFonts));
  const auto japanese = std::ranges::find(families_, kJapaneseFont);
  // Moves the Japanese font to second place and keeps the order of the rest: {B, x, J, y} becomes
  // {B, J, x, y}. kJapaneseFont must be one of kFallbackFonts, or there is nothing to rotate to.
  if (languageCode == "ja") std::rotate(families_.begin() + 1, japanese, japanese + 1);

  for (const auto& file : std::filesystem::directory_iterator(fonts)) {
    if (file.path().extension() != ".ttf") continue;
    int count = 0;
    const auto* name = reinterpret_cast<const FcChar8*>(file.path().c_str());
    // Index 0 asks for the first face in the file.
    FcPattern* font = FcFreeTypeQuery(name, 0, nullptr, &count);
    if (font == nullptr) continue;
    FcChar8* family = nullptr;
    FcCharSet* letters = nullptr;
    if (FcPatternGetString(font, FC_FAMILY, 0, &family) == FcResultMatch &&
        FcPatternGetCharSet(font, FC_CHARSET, 0, &letters) == FcResultMatch) {
      // The family name and the character set belong to the pattern, so both are copied before it
      // is destroyed. A second file of the same family replaces the first one's letters.
      letters_[reinterpret_cast<const char*>(family)] = LettersIn(letters);
    }
    FcPatternDestroy(font);
  }
}

std::string Letters::Complaint(const std::string& text) const {
  const auto unicode = icu::UnicodeString::fromUTF8(text);
  std::string fontOfWord;
  bool wasLatin = false;
  // Steps by whole code points, since a character outside the basic plane takes two units of the
  // string.
  for (int i = 0; i < unicode.length(); i = unicode.moveIndex32(i, 1)) {
    const UChar32 letter = unicode.char32At(i);
    if (letter == '\n') continue;
    std::string sign;
    icu::UnicodeString(letter).toUTF8String(sign);
    const std::string font = FontWith(static_cast<char32_t>(letter));
    // Comes before the test for letters, so digits, spaces and punctuation need a font as well.
    if (font.empty()) return "no font has " + sign;
    // Anything but a letter ends the word, so a comma may come from another font than the letters
    // around it.
    if (!u_isalpha(letter)) {
      fontOfWord.clear();
      continue;
    }
    // "Duskward가" is two words.
    if (IsLatin(letter) != wasLatin) fontOfWord.clear();
    wasLatin = IsLatin(letter);
    // An empty fontOfWord means that a word begins here and any font will do.
    if (!fontOfWord.empty() && fontOfWord != font) {
      return sign + " is in " + font + ", what stands before it in " + fontOfWord;
    }
    fontOfWord = font;
  }
  return "";
}

std::string Letters::FontWith(char32_t letter) const {
  // The order of families_ decides: the first family with the letter wins, even if later ones have
  // it too. A family without a file in the folder is passed over.
  for (const std::string& family : families_) {
    const auto letters = letters_.find(family);
    if (letters != letters_.end() && letters->second.contains(letter)) return family;
  }
  return "";
}
