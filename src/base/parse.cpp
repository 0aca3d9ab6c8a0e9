/*
 * Reads numbers by tidying the text first and leaving the rest to ParseWhole, which refuses
 * anything left over.
 */
#include "base/parse.h"

#include <algorithm>
#include <string>

std::string_view Trim(std::string_view text, std::string_view blanks) {
  const size_t first = text.find_first_not_of(blanks);
  // For text of nothing but blanks; substr would throw at npos.
  if (first == text.npos) return {};
  return text.substr(first, text.find_last_not_of(blanks) + 1 - first);
}

static std::string_view TrimBlanksAndPlus(std::string_view text) {
  text = Trim(text);
  // std::from_chars takes a minus but no plus. The plus of "+-5" stays, so that it is refused and
  // not read as -5.
  const bool hasPlus = text.starts_with('+') && !text.starts_with("+-");
  return hasPlus ? text.substr(1) : text;
}

std::optional<int> ParseInt(std::string_view text) {
  return ParseWhole<int>(TrimBlanksAndPlus(text));
}

std::optional<int64_t> ParseLong(std::string_view text) {
  return ParseWhole<int64_t>(TrimBlanksAndPlus(text));
}

std::optional<double> ParseDouble(std::string_view text, int powerOfTen) {
  std::string digits(TrimBlanksAndPlus(text));
  const auto point = std::find(digits.begin(), digits.end(), '.');
  // Commas after the point stay and make the parse fail.
  digits.erase(std::remove(digits.begin(), point, ','), point);
  // As an exponent in the text, "1,234.5" with 3 becomes "1234.5e3" and is rounded just once.
  if (powerOfTen != 0) digits += "e" + std::to_string(powerOfTen);
  return ParseWhole<double>(digits);
}
