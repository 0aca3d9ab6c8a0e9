#pragma once

#include <string_view>

inline constexpr std::string_view kNeverOverridden = "-";

// Where one setting comes from.
struct SettingsRow {
  std::string_view property;  // two catalogs of one property: the second overrides the first
  std::string_view record;    // the type that its feature binds to it
  std::string_view key;       // in the remote configuration
  std::string_view asset;     // the built-in value, in assets/Settings/Remote/
  // Players in a test group read this key, followed by the number of the group. Empty: `key`.
  std::string_view variants = "";
  std::string_view builtIn = "";  // the value, where there is no asset
};

// Values of which there is one for each number of a template.
struct SettingsFamilyRow {
  std::string_view record;
  std::string_view key;    // followed by the number
  std::string_view asset;  // followed by the number
};
