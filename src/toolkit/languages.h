#pragma once

#include <string_view>

// The languages that the game may speak, one a row. The first is spoken where nothing else is
// known.
struct LanguageInfo {
  std::string_view name;         // as systems name it: "English (United Kingdom)" contains it
  std::string_view code;         // as settings and saves name it
  std::string_view displayName;  // as its speakers name it
  std::string_view texts;        // its folder below assets/Texts/
  const char* font = "";         // where the game's own has none of its letters
};

inline constexpr const char* kKoreanFont = "Jua";
inline constexpr const char* kChineseFont = "ZCOOL KuaiLe";
inline constexpr const char* kJapaneseFont = "Rounded Mplus 1c Bold";  // and Russian

inline constexpr LanguageInfo kLanguages[] = {
    {"English", "en-US", "English", "en"},
    {"Portuguese", "pt-BR", "Português", "pt"},
    {"French", "fr-FR", "Français", "fr"},
    {"Italian", "it-IT", "Italiano", "it"},
    {"Spanish", "es-MX", "Español", "es"},
    {"German", "de-DE", "Deutsch", "de"},
    {"Russian", "ru", "Русский", "ru", kJapaneseFont},
    {"Japanese", "ja", "日本語", "ja", kJapaneseFont},
    {"Korean", "ko", "한국어", "ko", kKoreanFont},
    {"ChineseSimplified", "zh-CN", "中文", "zh", kChineseFont},
    {"Polish", "pl", "Polski", "pl"},
    {"Malay", "ms", "Bahasa Melayu", "ms"},
    {"Turkish", "tr", "Türkçe", "tr"},
    {"Indonesian", "id", "Bahasa Indonesia", "id"},
};

// Where the game's own font has no letter, these are tried in their order. The last one has many
// Chinese signs too, in their Japanese shape, so it comes first where Japanese is spoken.
inline constexpr const char* kFallbackFonts[] = {kKoreanFont, kChineseFont, kJapaneseFont};
