#include "toolkit/number_formatter.h"

#include <fmt/core.h>

#include <cmath>
#include <iterator>

namespace {

// 1,234.5; halves are rounded away from zero.
std::string Fixed(double value, int decimalPlaces) {
  const double unit = std::pow(10, decimalPlaces);
  return GroupThousands(fmt::format("{:.{}f}", std::round(value * unit) / unit, decimalPlaces),
                        ',');
}

}  // namespace

std::string GroupThousands(std::string number, char separator) {
  const auto first = static_cast<ptrdiff_t>(number.find_first_of("0123456789"));
  const auto end = static_cast<ptrdiff_t>(std::min(number.find('.'), number.size()));
  for (ptrdiff_t at = end - 3; at > first; at -= 3) number.insert(at, 1, separator);
  return number;
}

std::string ToPercentString(float value, bool includeSymbol, int decimalPlaces) {
  return Fixed(value * 100, decimalPlaces) + (includeSymbol ? "%" : "");
}

std::string ToInversePercentString(float value, bool includeSymbol, int decimalPlaces) {
  return Fixed(100 - value * 100, decimalPlaces) + (includeSymbol ? "%" : "");
}

std::string ToPositivePercentString(float value, bool includeSymbol, int decimalPlaces) {
  return "+" + ToPercentString(value, includeSymbol, decimalPlaces);
}

std::string ToNegativePercentString(float value, bool includeSymbol, int decimalPlaces) {
  return "-" + ToPercentString(value, includeSymbol, decimalPlaces);
}

std::string ToMultiplierString(float value, int decimalPlaces) {
  return Fixed(value, decimalPlaces) + "x";
}

std::string_view ToSign(int value) { return value > 0 ? "+" : value < 0 ? "-" : ""; }

std::string FormatBytes(uint64_t value, int decimalPlaces) {
  constexpr std::string_view kSuffixes[] = {"bytes", "KB", "MB", "GB", "TB", "PB"};
  const double unit = std::pow(10, decimalPlaces);
  auto size = static_cast<float>(value);
  const std::string_view* suffix = kSuffixes;
  while (std::nearbyint(size * unit) / unit >= 1000 && suffix + 1 != std::end(kSuffixes)) {
    size /= 1024;
    ++suffix;
  }
  return fmt::format("{} {}", Fixed(size, decimalPlaces), *suffix);
}
