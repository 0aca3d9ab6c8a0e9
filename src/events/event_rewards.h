#pragma once

#include <string>
#include <vector>

#include "base/ordered_map.h"
#include "values/generic_reward_settings.h"

// For reports: amounts by item id, SC, HC and Energy.
OrderedMap<std::string, int> CreateRewardDictionary(
    const std::vector<GenericRewardSettings>& rewards);
