#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/event.h"
#include "base/ordered_map.h"
#include "toolkit/languages.h"
#include "toolkit/localization_provider.h"

class Resources;
class Stage;

// A font for letters that the game's own font does not have.
struct FallbackFont {
  std::string family;
  std::vector<std::string> languages;  // the codes of those that can be read with it

  bool operator==(const FallbackFont&) const = default;
};

// The texts of the game in all its languages: a folder a language, with files like {"Main/play":
// "Play", …}. A language without texts, or whose letters no font has, is disabled.
class LocalizationProvider : public ILocalizationProvider {
 public:
  LocalizationProvider(const Resources& resources, Stage& stage);

  // The term itself when it is not translated.
  std::string GetTranslation(std::string_view term) const override;
  std::string GetTranslationIn(std::string_view language, std::string_view term) const override;

  const std::string& CurrentLanguage() const { return current_; }  // its code
  // A disabled or unknown language gives way to the first enabled one.
  void SetCurrentLanguage(std::string_view code);

  std::vector<const LanguageInfo*> EnabledLanguages() const;  // in the order of the table
  bool IsEnabled(std::string_view code) const;
  void DisableLanguage(std::string_view code);  // left out of lists and choices from now on

  // Tried in their order.
  const std::vector<FallbackFont>& FallbackFonts() const { return fallbackFonts_; }
  void SetFallbackFonts(std::vector<FallbackFont> fonts);

 private:
  using Terms = OrderedMap<std::string, std::string>;
  struct Language {
    const LanguageInfo* info;
    Terms terms;
    bool isDisabled = false;
  };

  const Language* Find(std::string_view code) const;
  bool IsEnabled(const Language& language) const;

  Stage& stage_;
  std::vector<Language> languages_;
  std::vector<FallbackFont> fallbackFonts_;
  std::string current_;
};
