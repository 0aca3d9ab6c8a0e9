/*
 * Measures the UTF-8 character at the start of a text, and checks a whole text by cutting off one
 * such character after another.
 */
#include "base/utf8.h"

#include <cstdint>

size_t CharacterLength(std::string_view text) {
  // Past the end it gives 0, which is no continuation byte, so a character that is cut short
  // counts as invalid.
  const auto byte = [&](size_t i) { return i < text.size() ? static_cast<uint8_t>(text[i]) : 0u; };
  const auto follows = [&](size_t i) { return (byte(i) & 0xC0) == 0x80; };
  if (text.empty()) return 0;
  const unsigned first = byte(0);
  if (first < 0x80) return 1;
  // 0x80 to 0xBF only continue a character, and 0xC0 and 0xC1 could only begin one that is longer
  // than needed.
  if (first < 0xC2 || first > 0xF4 || !follows(1)) return 0;
  if (first < 0xE0) return 2;
  // Neither longer than needed, nor half a surrogate pair, nor beyond the last character.
  if (first == 0xE0 && byte(1) < 0xA0) return 0;
  if (first == 0xED && byte(1) > 0x9F) return 0;
  if (first == 0xF0 && byte(1) < 0x90) return 0;
  if (first == 0xF4 && byte(1) > 0x8F) return 0;
  if (!follows(2)) return 0;
  if (first < 0xF0) return 3;
  return follows(3) ? 4 : 0;
}

bool IsUtf8(std::string_view text) {
  while (!text.empty()) {
    const size_t length = CharacterLength(text);
    if (length == 0) return false;
    text.remove_prefix(length);
  }
  return true;
}
