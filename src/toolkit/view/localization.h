#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/event.h"
#include "base/ordered_map.h"
#include "toolkit/languages.h"
#include "toolkit/localization_provider.h"

class Resources;
class Stage;

// The texts of the game in all its languages: a folder a language, with files like {"Main/play":
// "Play", …}. What a language does not say is said in English. Only languages that somebody asks
// for are read.
class LocalizationProvider : public ILocalizationProvider {
 public:
  // Answers for texts that were mended since the game was built; none: its own text holds.
  using Overrides =
      std::function<std::optional<std::string>(std::string_view language, std::string_view term)>;

  LocalizationProvider(const Resources& resources, Stage& stage);

  // The term itself when English does not have it either, as with the names of items.
  std::string GetTranslation(std::string_view term) const override;
  std::string GetTranslationIn(std::string_view language, std::string_view term) const override;
  void SetOverrides(Overrides overrides) { overrides_ = std::move(overrides); }

  const std::string& CurrentLanguage() const { return current_; }  // its code
  // A disabled or unknown language gives way to the first enabled one.
  void SetCurrentLanguage(std::string_view code);

  std::vector<const LanguageInfo*> EnabledLanguages() const;  // in the order of the table
  void DisableLanguage(std::string_view code);  // left out of lists and choices from now on

  // For letters that the game's own font does not have, tried in this order.
  const std::vector<std::string>& FallbackFonts() const { return fallbackFonts_; }
  void SetFallbackFonts(std::vector<std::string> families);

 private:
  using Terms = OrderedMap<std::string, std::string>;
  struct Language {
    const LanguageInfo* info;
    mutable std::optional<Terms> terms;  // none: not asked for yet
    bool isDisabled = false;
  };

  const Language* Find(std::string_view code) const;
  std::optional<std::string> FindText(std::string_view code, std::string_view term) const;
  const Terms& TermsOf(const Language& language) const;

  const Resources& resources_;
  Stage& stage_;
  std::vector<Language> languages_;
  std::vector<std::string> fallbackFonts_;
  std::string current_;
  Overrides overrides_;
};
