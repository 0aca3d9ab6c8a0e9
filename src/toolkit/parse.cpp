/*
 * Reads numbers strictly: the text is trimmed, then has to be used up to its last character, or
 * the result is none.
 */
#include "toolkit/parse.h"

#include <algorithm>
#include <charconv>
#include <string>

namespace {

// from_chars refuses a leading plus, so one is removed. "+-5" keeps its plus and therefore fails
// instead of being read as -5.
std::string_view TrimBlanksAndPlus(std::string_view text) {
  constexpr std::string_view kBlanks = " \t\n\v\f\r";
  const size_t first = text.find_first_not_of(kBlanks);
  if (first == text.npos) return {};
  text = text.substr(first, text.find_last_not_of(kBlanks) + 1 - first);
  const bool hasPlus = text.starts_with('+') && !text.starts_with("+-");
  return hasPlus ? text.substr(1) : text;
}

template <class T>
std::optional<T> ParseWhole(std::string_view text) {
  T value = {};
  const char* end = text.data() + text.size();
  const auto [rest, error] = std::from_chars(text.data(), end, value);
  // Empty text and values out of range arrive here as errors.
  if (error != std::errc() || rest != end) return std::nullopt;
  return value;
}

}  // namespace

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
  // The power joins the text so that rounding happens once: "0.29" with 2 is read as 0.29e2,
  // exactly 29, while 0.29 * 100 falls just short of it.
  if (powerOfTen != 0) digits += "e" + std::to_string(powerOfTen);
  return ParseWhole<double>(digits);
}
