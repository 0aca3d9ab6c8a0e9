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
  for (const LanguageInfo& each : kLanguages) {
    if (language.find(each.name) != language.npos) return std::string(each.code);
  }
  return std::string(kLanguages[0].code);
}

std::string_view Languages::GetLanguageName(std::string_view systemCode) {
  const auto language = [](std::string_view code) { return code.substr(0, code.find('-')); };
  for (const LanguageInfo& each : kLanguages) {
    if (language(each.code) == language(systemCode)) return each.name;
  }
  return {};
}

std::string_view Languages::GetDisplayName(std::string_view code) {
  const auto* language = std::ranges::find(kLanguages, code, &LanguageInfo::code);
  return language == std::end(kLanguages) ? "" : language->displayName;
}

LanguageSettings::LanguageSettings(GameSettingsData& data, IPersistence& persistence,
                                   LocalizationProvider& texts, TimeFormatter& timeFormatter,
                                   std::string_view deviceLanguage)
    : data_(data), persistence_(persistence), texts_(texts), timeFormatter_(timeFormatter) {
  const bool isChosen = !data_.activeLanguage.empty();
  if (!isChosen) data_.activeLanguage = Languages::GetLanguageCode(deviceLanguage);
  Show();
  // It may have been switched off.
  if (!isChosen) data_.activeLanguage = texts_.CurrentLanguage();
}

const std::string& LanguageSettings::ActiveLanguage() const { return data_.activeLanguage; }

void LanguageSettings::Show() {
  ReorderFontFallbacks();
  texts_.SetCurrentLanguage(data_.activeLanguage);
  timeFormatter_.UpdateLocalizations(DefaultTimeLocalizer(texts_));
}

void LanguageSettings::ChangeLanguage(std::string languageCode) {
  data_.activeLanguage = std::move(languageCode);
  Show();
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
  if (reload) reload();
}

void LanguageSettings::ReorderFontFallbacks() {
  std::vector<std::string> fonts = texts_.FallbackFonts();
  const auto japanese = std::ranges::find(fonts, kJapaneseFont);
  if (japanese == fonts.end()) return;
  if (data_.activeLanguage == kJapanese) {
    std::rotate(fonts.begin(), japanese, japanese + 1);
  } else {
    std::rotate(japanese, japanese + 1, fonts.end());
  }
  if (fonts != texts_.FallbackFonts()) texts_.SetFallbackFonts(std::move(fonts));
}

void LanguageSettings::DisableLanguage(std::string_view languageName) {
  texts_.DisableLanguage(Languages::GetLanguageCode(languageName));
}
