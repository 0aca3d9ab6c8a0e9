/*
 * Looks up a map's title or description under a text key built from the number of its id: 3 gives
 * "Main/map_3_title".
 */
#include "app/spare/map_texts.h"

#include <fmt/format.h>

#include "toolkit/localization_provider.h"

std::string MapTitle(MapId map, const ILocalizationProvider& texts) {
  return texts.GetTranslation(fmt::format("Main/map_{}_title", static_cast<int>(map)));
}

std::string MapDescriptionText(MapId map, const ILocalizationProvider& texts) {
  return texts.GetTranslation(fmt::format("Main/map_{}_description", static_cast<int>(map)));
}
