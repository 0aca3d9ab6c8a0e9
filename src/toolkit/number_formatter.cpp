/*
 * Writes numbers as text without regard to the language. Most forms scale their value and pass it
 * to ToFixedString, which rounds first and groups afterwards, so that a carry such as 999.96 to
 * 1,000.0 gets its comma. ToPatternString uses the same two helpers but trims and pads between
 * them.
 */
#include "toolkit/number_formatter.h"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>
#include <iterator>

// std::round takes halves away from zero before fmt prints; fmt alone would turn 12.5 into 12, not
// 13.
static std::string Rounded(double value, int decimalPlaces) {
  const double unit = std::pow(10, decimalPlaces);
  return fmt::format("{:.{}f}", std::round(value * unit) / unit, decimalPlaces);
}

std::string GroupThousands(std::string number, char separator) {
  const auto first = static_cast<ptrdiff_t>(number.find_first_of("0123456789"));
  const auto end = static_cast<ptrdiff_t>(std::min(number.find('.'), number.size()));
  // Works from right to left, so an insertion does not shift the places still to come. Stopping at
  // the first digit keeps "-123456" from becoming "-,123,456".
  for (ptrdiff_t at = end - 3; at > first; at -= 3) number.insert(at, 1, separator);
  return number;
}

std::string ToFixedString(double value, int decimalPlaces) {
  return GroupThousands(Rounded(value, decimalPlaces), ',');
}

std::string ToPatternString(double value, std::string_view pattern) {
  const size_t point = std::min(pattern.find('.'), pattern.size());
  std::string_view whole = pattern.substr(0, point);
  const std::string_view decimals = pattern.substr(std::min(point + 1, pattern.size()));
  // Commas at the end of the whole part scale: with "0,,.0", 1234567 becomes 1.234567 and then
  // "1.2".
  for (; whole.ends_with(','); whole.remove_suffix(1)) value /= 1000;

  // The sign is left off until the end, so that padding and grouping see digits only.
  std::string number = Rounded(std::abs(value), static_cast<int>(decimals.size()));
  // The length up to the last 0 among the decimals. For 1.5 in "0.0##", "1.500" may shrink to 5 -
  // 3 + 0 + 1 = 3 characters, "1.5". With no 0 there, npos + 1 wraps to 0 and all decimals may go.
  const size_t fewest = number.size() - decimals.size() + decimals.find_last_of('0') + 1;
  while (number.size() > fewest && number.back() == '0') number.pop_back();
  if (number.ends_with('.')) number.pop_back();

  const size_t zero = std::min(whole.find('0'), whole.size());
  // Places from the first 0 on must be filled: "0,000" asks for four, so 12 becomes "0012" and
  // then "0,012".
  const auto digits = std::count_if(whole.begin() + static_cast<ptrdiff_t>(zero), whole.end(),
                                    [](char letter) { return letter != ','; });
  const auto present = static_cast<ptrdiff_t>(std::min(number.find('.'), number.size()));
  if (digits > present) number.insert(0, digits - present, '0');
  // A whole part without any 0 shows no leading zero: 0.5 in "#.##" is ".5", and 0 in "#" is
  // empty.
  if (digits == 0 && number.starts_with('0')) number.erase(0, 1);
  if (whole.find(',') != whole.npos) number = GroupThousands(number, ',');
  // Judged after rounding, so -0.2 in "0" is "0" and not "-0".
  const bool isZero = number.find_first_of("123456789") == number.npos;
  return value < 0 && !isZero ? "-" + number : number;
}

std::string ToPercentString(float value, bool includeSymbol, int decimalPlaces) {
  return ToFixedString(value * 100, decimalPlaces) + (includeSymbol ? "%" : "");
}

std::string ToInversePercentString(float value, bool includeSymbol, int decimalPlaces) {
  return ToFixedString(100 - value * 100, decimalPlaces) + (includeSymbol ? "%" : "");
}

std::string ToPositivePercentString(float value, bool includeSymbol, int decimalPlaces) {
  return "+" + ToPercentString(value, includeSymbol, decimalPlaces);
}

std::string ToNegativePercentString(float value, bool includeSymbol, int decimalPlaces) {
  return "-" + ToPercentString(value, includeSymbol, decimalPlaces);
}

std::string ToMultiplierString(float value, int decimalPlaces) {
  return ToFixedString(value, decimalPlaces) + "x";
}

std::string_view ToSign(int value) { return value > 0 ? "+" : value < 0 ? "-" : ""; }

std::string FormatBytes(uint64_t value, int decimalPlaces) {
  constexpr std::string_view kSuffixes[] = {"bytes", "KB", "MB", "GB", "TB", "PB"};
  const double unit = std::pow(10, decimalPlaces);
  auto size = static_cast<float>(value);
  const std::string_view* suffix = kSuffixes;
  // Compares the size as it will be printed: 999.96 KB at one decimal moves on to MB instead of
  // showing 1,000.0 KB. The last unit takes whatever is left.
  while (std::nearbyint(size * unit) / unit >= 1000 && suffix + 1 != std::end(kSuffixes)) {
    size /= 1024;
    ++suffix;
  }
  return fmt::format("{} {}", ToFixedString(size, decimalPlaces), *suffix);
}
