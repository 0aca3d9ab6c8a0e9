#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

// Numbers in outside text, read the same way in every language: blanks around them and a leading
// sign are allowed, anything else after them is not.
std::optional<int> ParseInt(std::string_view text);
std::optional<int64_t> ParseLong(std::string_view text);

// Also takes commas between the digits before the point. The value is multiplied by a power of ten
// without losing a digit.
std::optional<double> ParseDouble(std::string_view text, int powerOfTen = 0);
