#include "platform/engine/text/text_words.h"

#include <glib.h>

namespace {

enum class Letter { Other, Digit, Kanji, Hiragana, Katakana, Hangul };

Letter KindOf(gunichar letter) {
  if (letter < 0x80) return g_unichar_isdigit(letter) ? Letter::Digit : Letter::Other;
  if (letter >= 0x3041 && letter <= 0x309F) return Letter::Hiragana;
  if (letter == 0x30FB) return Letter::Other;  // a dot between words
  if (letter >= 0x30A1 && letter <= 0x30FF) return Letter::Katakana;
  if (letter >= 0x4E00 && letter <= 0x9FFF) return Letter::Kanji;
  if (letter >= 0xAC00 && letter <= 0xD7A3) return Letter::Hangul;
  return Letter::Other;
}

bool IsHonorific(gunichar letter) { return letter == U'お' || letter == U'ご'; }

bool EndsClause(gunichar letter) {
  return letter == U'。' || letter == U'、' || letter == U'！' || letter == U'？';
}

// A Japanese phrase begins where endings, in hiragana, give way to a word in other letters.
bool BelongTogether(gunichar before, gunichar after, bool japanese) {
  const Letter first = KindOf(before), second = KindOf(after);
  if (second == Letter::Hangul) return !g_unichar_isspace(before);
  if (first == Letter::Hangul) return !g_unichar_isspace(after);
  if (!japanese || first == Letter::Other) return false;
  if (EndsClause(after)) return true;  // or it stands alone below a word that just fits
  if (second == Letter::Other) return false;
  return second == Letter::Hiragana || first == second || first == Letter::Digit ||
         (IsHonorific(before) && second == Letter::Kanji);
}

// It ends a clause or the text. At the start of a line it would look like the number of a list's
// row.
bool BeginsWithClosingNumber(std::string_view text) {
  const std::string_view word = text.substr(0, text.find_first_of(" \n"));
  return !word.empty() && g_ascii_isdigit(word.front()) &&
         word.find_first_not_of("0123456789.,:;!?") == std::string_view::npos &&
         (word.size() == text.size() || !g_ascii_isdigit(word.back()));
}

}  // namespace

std::vector<WholeWord> WordsToKeepWhole(std::string_view text) {
  const char* const end = text.data() + text.size();
  bool japanese = false;
  for (const char* at = text.data(); at < end; at = g_utf8_next_char(at)) {
    const Letter kind = KindOf(g_utf8_get_char(at));
    japanese |= kind == Letter::Hiragana || kind == Letter::Katakana;
  }
  std::vector<WholeWord> words;
  gunichar before = ' ';
  std::size_t last = 0;  // where the letter before begins
  for (const char* at = text.data(); at < end; at = g_utf8_next_char(at)) {
    const gunichar letter = g_utf8_get_char(at);
    const std::size_t from = static_cast<std::size_t>(at - text.data());
    const std::size_t to = static_cast<std::size_t>(g_utf8_next_char(at) - text.data());
    const bool leadsToNumber =
        (letter == ' ' && !g_unichar_isspace(before) && BeginsWithClosingNumber(text.substr(to))) ||
        (before == ' ' && BeginsWithClosingNumber(text.substr(from)));
    if (from > 0 && (leadsToNumber || BelongTogether(before, letter, japanese))) {
      if (!words.empty() && words.back().to == from) {
        words.back().to = to;
      } else {
        words.push_back({last, to});
      }
    }
    before = letter;
    last = from;
  }
  return words;
}
