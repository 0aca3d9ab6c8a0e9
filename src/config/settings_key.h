#pragma once

#include <string>
#include <string_view>

// The key of one row of the table. It only holds the letters: whoever names a setting does not
// depend on the table, and whether there is such a row is asked when its record is bound.
struct SettingsKey {
  consteval SettingsKey(const char* key) {  // NOLINT: meant to convert
    using Letters = std::char_traits<char>;
    Letters::copy(letters, key, Letters::length(key) + 1);  // one that is too long does not compile
  }
  constexpr operator std::string_view() const { return letters; }  // NOLINT: meant to convert

  char letters[64] = {};
};

// Settings of which there is one for each number of a template.
enum class SettingsFamily { Schedule, Balance, IAP, Template };
