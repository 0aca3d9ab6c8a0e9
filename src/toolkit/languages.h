#pragma once

#include <string_view>

// The languages that the game may speak, one a row. The first is spoken where nothing else is
// known.
struct LanguageInfo {
  std::string_view name;         // as systems name it: "English (United Kingdom)" contains it
  std::string_view code;         // as settings and saves name it
  std::string_view displayName;  // as its speakers name it
  std::string_view texts;        // its folder below assets/Texts/
  bool isLatin;                  // the game's own font has its letters
};

inline constexpr LanguageInfo kLanguages[] = {
    {"English", "en-US", "English", "en", true},
    {"Portuguese", "pt-BR", "Português", "pt", true},
    {"French", "fr-FR", "Français", "fr", true},
    {"Italian", "it-IT", "Italiano", "it", true},
    {"Spanish", "es-MX", "Español", "es", true},
    {"German", "de-DE", "Deutsch", "de", true},
    {"Russian", "ru", "Русский", "ru", false},
    {"Japanese", "ja", "日本語", "ja", false},
    {"Korean", "ko", "한국어", "ko", false},
    {"ChineseSimplified", "zh-CN", "简体中文", "zh", false},
    {"Polish", "pl", "Polski", "pl", true},
    {"Malay", "ms", "Bahasa Melayu", "ms", true},
    {"Turkish", "tr", "Türkçe", "tr", true},
    {"Indonesian", "id", "Bahasa Indonesia", "id", true},
};
