#pragma once

#include <string>

#include "values/outcome_settings.h"

class BoardItemDatabase;
struct CardPackDatabase;

// The item whose picture shows it, or the card pack. What names nothing is logged and gets 0, which
// has the picture of a missing item: a window opens all the same.
int GetRewardSpriteId(const GenericRewardSettings& reward);
int GetSetbackSpriteId(const GenericSetbackSettings& setback);

std::string GetRewardIcon(const GenericRewardSettings& reward, const BoardItemDatabase& items,
                          const CardPackDatabase& packs);
std::string GetLargeRewardIcon(const GenericRewardSettings& reward, const BoardItemDatabase& items,
                               const CardPackDatabase& packs);
