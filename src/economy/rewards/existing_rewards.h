#pragma once

#include <vector>

#include "values/generic_reward_settings.h"

class IBoardItemSettingsProvider;

// Settings name items that the game may not have, or not yet: they come from overrides, test groups
// and events, too. So this is asked when a reward is chosen, not when it is read. Those that name
// nothing, or an item that their board lacks, are logged and left out.
std::vector<GenericRewardSettings> ExistingRewards(std::vector<GenericRewardSettings> rewards,
                                                   const IBoardItemSettingsProvider& catalog);
