/*
 * Turns the list of texts, as it was read, into a map by term and language, and throws on repeats.
 */
#include "options/localization_settings.h"

#include "base/error.h"

void LocalizationSettings::OnDeserialized() {
  // Emptied first, or a second call would take its own terms for repeats.
  terms = {};
  for (const LocalizationTermSettings& mended : termsSettings) {
    OrderedMap<std::string, std::string> contents;
    for (const auto& [language, content] : mended.localizationSettings) {
      if (!contents.Add(language, content)) {
        throw FormatError(mended.term + " has two texts for " + language);
      }
    }
    if (!terms.Add(mended.term, std::move(contents))) {
      throw FormatError(mended.term + " stands there twice");
    }
  }
}
