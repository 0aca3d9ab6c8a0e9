/*
 * Describes mended texts as plain structs whose field lists drive reading and writing. A list of
 * terms, each with its contents by language, is the stored form. OnDeserialized builds the map for
 * lookups from it.
 */
#pragma once

#include <string>
#include <vector>

#include "base/fields.h"
#include "base/ordered_map.h"
#include "config/remote_facade.h"

struct LocalizationContentSettings {
  std::string language = {};  // its code
  std::string content = {};

  bool operator==(const LocalizationContentSettings&) const = default;
  static constexpr auto fields = Fields(Field{"language", &LocalizationContentSettings::language},
                                        Field{"content", &LocalizationContentSettings::content});
};

struct LocalizationTermSettings {
  std::string term = {};
  std::vector<LocalizationContentSettings> localizationSettings = {};

  bool operator==(const LocalizationTermSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"term", &LocalizationTermSettings::term},
             Field{"localizationSettings", &LocalizationTermSettings::localizationSettings});
};

// Texts that were mended since the game was built.
struct LocalizationSettings {
  std::vector<LocalizationTermSettings> termsSettings = {};

  // By term, then by language. A text that stands there twice is refused.
  OrderedMap<std::string, OrderedMap<std::string, std::string>> terms = {};
  // Has to run after `termsSettings` is filled or changed; until then `terms` does not match the
  // list.
  void OnDeserialized();

  // Leaves out `terms`, which is derived from the list and adds nothing to the comparison.
  bool operator==(const LocalizationSettings& other) const {
    return termsSettings == other.termsSettings;
  }
  // `terms` is no field, so it is neither read nor written.
  static constexpr auto fields =
      Fields(Field{"termsSettings", &LocalizationSettings::termsSettings});
};

using RemoteLocalizationSettings = RemoteFacade<LocalizationSettings, "localizationSettings">;
