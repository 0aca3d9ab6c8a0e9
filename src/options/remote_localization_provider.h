#pragma once

#include "config/settings.h"
#include "toolkit/localization_provider.h"

class LocalizationProvider;
class TimeFormatter;
struct LocalizationSettings;

// Puts mended texts before the game's own, for everybody who asks for a text; one for the game
// session. A text that is mended meanwhile is there at the next question.
class RemoteLocalizationProvider : public ILocalizationProvider {
 public:
  RemoteLocalizationProvider(const ISettings<LocalizationSettings>& settings,
                             LocalizationProvider& texts, TimeFormatter& timeFormatter);
  ~RemoteLocalizationProvider() override;

  std::string GetTranslation(std::string_view term) const override;
  std::string GetTranslationIn(std::string_view language, std::string_view term) const override;

 private:
  LocalizationProvider& texts_;
  Subscription changes_;
};
