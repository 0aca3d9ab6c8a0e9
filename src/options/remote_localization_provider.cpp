/*
 * Hooks the mended texts into the shared texts for as long as it lives. Its own lookups just ask
 * the shared texts, which consult the hook. The settings are read at each question, while the unit
 * names of the time formatter have to be renewed at each update.
 */
#include "options/remote_localization_provider.h"

#include "options/localization_settings.h"
#include "toolkit/time_formatter.h"
#include "toolkit/view/localization.h"

RemoteLocalizationProvider::RemoteLocalizationProvider(
    const ISettings<LocalizationSettings>& settings, LocalizationProvider& texts,
    TimeFormatter& timeFormatter)
    : texts_(texts) {
  texts_.SetOverrides(
      [&settings](std::string_view language, std::string_view term) -> std::optional<std::string> {
        // Held until the text is copied out, since the pointers below lead into it.
        const auto mended = settings.Value();
        const auto* contents = mended->terms.Find(term);
        const std::string* content = contents ? contents->Find(language) : nullptr;
        return content ? std::optional(*content) : std::nullopt;
      });
  const auto nameUnits = [&] { timeFormatter.UpdateLocalizations(DefaultTimeLocalizer(texts)); };
  changes_ = settings.OnUpdate.Subscribe(nameUnits);
  // The overrides are in place by now, so mended unit names count from the start.
  nameUnits();
}

// The hook refers to the settings, so it must not outlast this object.
RemoteLocalizationProvider::~RemoteLocalizationProvider() { texts_.SetOverrides({}); }

std::string RemoteLocalizationProvider::GetTranslation(std::string_view term) const {
  return texts_.GetTranslation(term);
}

std::string RemoteLocalizationProvider::GetTranslationIn(std::string_view language,
                                                         std::string_view term) const {
  return texts_.GetTranslationIn(language, term);
}
