/*
 * Settles which language the game shows and keeps the fonts, the time units and the stored
 * settings in step with it. The constructor picks a code and shows it. A change shows the new
 * language at once and stores it, then waits for the flush before it raises the event and reloads.
 */
#include "options/language_settings.h"

#include <algorithm>

#include "base/log.h"
#include "options/game_settings_data.h"
#include "persistence/persistence.h"
#include "toolkit/time_formatter.h"
#include "toolkit/view/localization.h"

namespace {
constexpr std::string_view kJapanese = "ja";
}

std::string Languages::GetLanguageCode(std::string_view language) {
  // The first entry whose name occurs in the text wins, so "English (United Kingdom)" matches
  // "English". Without a match the first entry of the table serves as the default.
  for (const LanguageInfo& each : kLanguages) {
    if (language.find(each.name) != language.npos) return std::string(each.code);
  }
  return std::string(kLanguages[0].code);
}

std::string_view Languages::GetLanguageName(std::string_view systemCode) {
  // Without a dash, find gives npos and substr keeps the whole code: "pt-PT" becomes "pt", "ja"
  // stays "ja".
  const auto language = [](std::string_view code) { return code.substr(0, code.find('-')); };
  for (const LanguageInfo& each : kLanguages) {
    if (language(each.code) == language(systemCode)) return each.name;
  }
  return {};
}

std::string_view Languages::GetDisplayName(std::string_view code) {
  // Needs the exact code, unlike GetLanguageName: "pt" does not find "pt-BR".
  const auto* language = std::ranges::find(kLanguages, code, &LanguageInfo::code);
  return language == std::end(kLanguages) ? "" : language->displayName;
}

std::string Languages::LanguageOf(const GameSettingsData& data, std::string_view deviceLanguage) {
  return data.activeLanguage.empty() ? GetLanguageCode(deviceLanguage) : data.activeLanguage;
}

void Languages::Show(LocalizationProvider& texts, std::string_view code) {
  std::vector<std::string> fonts = texts.FallbackFonts();
  const auto japanese = std::ranges::find(fonts, kJapaneseFont);
  if (japanese != fonts.end()) {
    // Taken out before the erase, which moves later fonts into its place and ends the iterator's
    // validity.
    const std::string font = std::move(*japanese);
    fonts.erase(japanese);
    fonts.insert(code == kJapanese ? fonts.begin() : fonts.end(), font);
  }
  if (fonts != texts.FallbackFonts()) texts.SetFallbackFonts(std::move(fonts));
  texts.SetCurrentLanguage(code);
}

LanguageSettings::LanguageSettings(GameSettingsData& data, IPersistence& persistence,
                                   LocalizationProvider& texts, TimeFormatter& timeFormatter,
                                   std::string_view deviceLanguage)
    : data_(data), persistence_(persistence), texts_(texts), timeFormatter_(timeFormatter) {
  // Fills the shared struct in memory only; it reaches the storage with the next UpdateSettings.
  data_.activeLanguage = Languages::LanguageOf(data_, deviceLanguage);
  Show();
}

// While the game doesn't speak the one that he has chosen, it is another.
const std::string& LanguageSettings::ActiveLanguage() const { return texts_.CurrentLanguage(); }

void LanguageSettings::Show() {
  Languages::Show(texts_, data_.activeLanguage);
  // After the texts have switched, because the unit names are read from them.
  timeFormatter_.UpdateLocalizations(DefaultTimeLocalizer(texts_));
}

void LanguageSettings::ChangeLanguage(std::string languageCode) {
  data_.activeLanguage = std::move(languageCode);
  Show();
  // Before the flush that Change starts, so that the flush covers the new language.
  UpdateSettings(persistence_, data_);
  change_ = Change();
}

Task<> LanguageSettings::Change() {
  const bool isSaved = co_await persistence_.Flush(false);
  if (!isSaved) {
    LogError("The game is not built anew in another language, because it could not be saved");
    co_return;
  }
  OnLanguageChange.Raise();
  // Last, so listeners hear of the language before the game is built anew; without a callback only
  // the event is raised.
  if (reload) reload();
}

void LanguageSettings::DisableLanguage(std::string_view languageName) {
  texts_.DisableLanguage(Languages::GetLanguageCode(languageName));
}
