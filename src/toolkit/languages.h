#pragma once

#include <string_view>

// The languages that the game may speak, one a row. The first is spoken where nothing else is
// known.
struct LanguageInfo {
  std::string_view name;         // as systems name it: "English (United Kingdom)" contains it
  std::string_view code;         // as settings and saves name it
  std::string_view displayName;  // as its speakers name it
  std::string_view texts;        // its folder below assets/Texts/
};

inline constexpr LanguageInfo kLanguages[] = {
    {"English", "en-US", "English", "en"}, {"Portuguese", "pt-BR", "Português", "pt"},
    {"French", "fr-FR", "Français", "fr"}, {"Italian", "it-IT", "Italiano", "it"},
    {"Spanish", "es-MX", "Español", "es"}, {"German", "de-DE", "Deutsch", "de"},
    {"Russian", "ru", "Русский", "ru"},    {"Japanese", "ja", "にほんご", "ja"},
    {"Korean", "ko", "한국어", "ko"},      {"ChineseSimplified", "zh-CN", "中文", "zh"},
    {"Polish", "pl", "Polski", "pl"},      {"Malay", "ms", "Melayu", "ms"},
    {"Turkish", "tr", "Türkçe", "tr"},     {"Indonesian", "id", "Indonesia", "id"},
};

// Where the game's own font has no letter, these are tried in their order: for Korean, for Chinese,
// for Japanese and Russian. The last one has many Chinese signs too, in their Japanese shape, so it
// comes first where Japanese is spoken.
inline constexpr const char* kJapaneseFont = "Rounded Mplus 1c Bold";
inline constexpr const char* kFallbackFonts[] = {"Jua", "ZCOOL KuaiLe", kJapaneseFont};
