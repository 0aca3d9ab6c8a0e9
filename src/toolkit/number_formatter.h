#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

// Amounts, shares and sizes as the player reads them. All but the first look the same in every
// language.
std::string ToLocalizedThousandString(int value, std::string_view languageCode);  // 1.234.567
std::string GroupThousands(std::string number, char separator);
std::string ToFixedString(double value, int decimalPlaces);  // 1,234.5; halves go away from zero
// "#,##0.0#": zeros stand for digits that are always there, # for those that say something; a comma
// groups them, or right before the point drops three.
std::string ToPatternString(double value, std::string_view pattern);

template <std::integral T>
std::string ToSpacedThousandString(T value) {  // 1 234 567
  return GroupThousands(std::to_string(value), ' ');
}

// 0.256 is 25.6%, its inverse 74.4%. The signed forms put their sign before any value.
std::string ToPercentString(float value, bool includeSymbol = true, int decimalPlaces = 1);
std::string ToInversePercentString(float value, bool includeSymbol = true, int decimalPlaces = 1);
std::string ToPositivePercentString(float value, bool includeSymbol = true, int decimalPlaces = 1);
std::string ToNegativePercentString(float value, bool includeSymbol = true, int decimalPlaces = 1);

std::string ToMultiplierString(float value, int decimalPlaces = 1);  // 1.5x
std::string_view ToSign(int value);                                  // "+", "-" or nothing

// 1.5 MB: from 1000 on the next unit is used, and each holds 1024 of the one before.
std::string FormatBytes(uint64_t value, int decimalPlaces = 1);
