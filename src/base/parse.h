#pragma once

#include <charconv>
#include <cstdint>
#include <optional>
#include <string_view>

// Outside text, read the same way in every language.

std::string_view Trim(std::string_view text, std::string_view blanks = " \t\n\v\f\r");

// The number that the whole text is.
template <class T>
std::optional<T> ParseWhole(std::string_view text) {
  T value = {};
  const char* end = text.data() + text.size();
  const auto [rest, error] = std::from_chars(text.data(), end, value);
  if (error != std::errc() || rest != end) return std::nullopt;
  return value;
}

// Blanks around it and a leading plus are allowed.
std::optional<int> ParseInt(std::string_view text);
std::optional<int64_t> ParseLong(std::string_view text);

// Also takes commas between the digits before the point. The value is multiplied by a power of ten
// without losing a digit.
std::optional<double> ParseDouble(std::string_view text, int powerOfTen = 0);
