#pragma once

#include "values/outcome_settings.h"

// The item whose picture shows it, or the card pack. Both throw when nothing does.
int GetRewardSpriteId(const GenericRewardSettings& reward);
int GetSetbackSpriteId(const GenericSetbackSettings& setback);
