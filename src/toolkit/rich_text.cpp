/*
 * Builds tagged texts and reshapes plain ones for display. The tag functions put the text in as it
 * is, without escaping. Truncate and SanitizeQuotes work on UTF-8 bytes and keep characters whole,
 * while the word functions recognize just the ASCII letters.
 */
#include "toolkit/rich_text.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <iterator>
#include <utility>

std::string ToBold(std::string_view text) { return fmt::format("<b>{}</b>", text); }

std::string ToItalic(std::string_view text) { return fmt::format("<i>{}</i>", text); }

std::string ToSize(std::string_view text, int size) {
  return fmt::format("<size={}>{}</size>", size, text);
}

std::string ToRelativeSize(std::string_view text, int multiplier) {
  // The multiplier is a whole factor: 2 gives 200%.
  return fmt::format("<size={}%>{}</size>", multiplier * 100, text);
}

std::string ToColor(std::string_view text, const Color& color) {
  const auto byte = [](float part) {
    // Clamping keeps each part within two hex digits; 0.5 becomes 127.5, rounded to 128, written
    // 80.
    return static_cast<int>(std::lround(std::clamp(part, 0.f, 1.f) * 255));
  };
  return fmt::format("<color=#{:02X}{:02X}{:02X}{:02X}>{}</color>", byte(color.r), byte(color.g),
                     byte(color.b), byte(color.a), text);
}

std::string ToEmojiTag(std::string_view spriteName) {
  return fmt::format("<sprite name={}> ", spriteName);
}

std::string Truncate(std::string_view text, int limit) {
  size_t end = 0;
  for (int count = 0; end < text.size(); ++end) {
    // In UTF-8 the bytes after the first of a character look like 10xxxxxx. They are not counted,
    // so the cut falls between characters: "Grüße" with limit 3 stops at byte 4, before the ß.
    const bool beginsCharacter = (text[end] & 0xC0) != 0x80;
    if (beginsCharacter && count++ >= limit) break;
  }
  return std::string(text.substr(0, end));
}

namespace {

std::string SpaceOutWords(std::string_view text, bool lowersWords) {
  std::string split;
  char before = 0;
  for (const char c : text) {
    // A word begins at a capital right after a small letter, so a run of capitals stays together:
    // "aBCd" becomes "a BCd", or "a bCd" when lowered. A capital at the very start is left alone.
    const bool beginsWord = c >= 'A' && c <= 'Z' && before >= 'a' && before <= 'z';
    if (beginsWord) split += ' ';
    split += beginsWord && lowersWords ? static_cast<char>(c - 'A' + 'a') : c;
    // Keeps the letter as it was read, not as lowered; otherwise the C in "aBC" would begin a word
    // too.
    before = c;
  }
  return split;
}

}  // namespace

std::string ToTitleCase(std::string_view text) { return SpaceOutWords(text, false); }

std::string ToSentenceCase(std::string_view text) { return SpaceOutWords(text, true); }

std::string ToLineCase(std::string_view text) {
  std::string lines(text);
  std::ranges::replace(lines, ' ', '\n');
  return lines;
}

std::string ToSignedNumber(double number) {
  const double whole = std::round(number);
  // Rounding first turns -0.4 into negative zero, which equals 0 and so gives "0" instead of "-0".
  return whole == 0 ? "0" : fmt::format("{:+.0f}", whole);
}

std::string SanitizeQuotes(std::string_view text) {
  static constexpr std::pair<std::string_view, char> kPlain[] = {
      {"\u2018", '\''}, {"\u2019", '\''}, {"\u201B", '\''}, {"\u2032", '\''}, {"\u201A", ','},
      {"\u201C", '"'},  {"\u201D", '"'},  {"\u201E", '"'},  {"\u2033", '"'},  {"\u2026", '.'}};
  std::string plain;
  while (!text.empty()) {
    const auto mark = std::ranges::find_if(
        kPlain, [&](const auto& entry) { return text.starts_with(entry.first); });
    const bool isMark = mark != std::end(kPlain);
    // Other characters are copied byte by byte. No mark can match in the middle of one, since a
    // UTF-8 character never starts with a continuation byte.
    plain += isMark ? mark->second : text.front();
    text.remove_prefix(isMark ? mark->first.size() : 1);
  }
  return plain;
}
