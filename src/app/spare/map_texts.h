#pragma once

#include <string>

#include "persistence/map_id.h"

class ILocalizationProvider;

// What the player calls a map.
std::string MapTitle(MapId map, const ILocalizationProvider& texts);
std::string MapDescriptionText(MapId map, const ILocalizationProvider& texts);
