#pragma once

#include <vector>

#include "values/generic_reward_settings.h"

class IBoardItemSettingsProvider;

// Gems, and the coins of a map. Other currencies only say how something is paid: no purse has them.
bool CanBeGiven(const CurrencyRewardSettings& currency);

// Settings name items that the game may not have, or not yet: they come from overrides, test groups
// and events, too. So this is asked when a reward is chosen, not when it is read. False for one
// that names nothing, an item that its board lacks or a currency that nobody can be given.
bool IsExistingReward(const GenericRewardSettings& reward,
                      const IBoardItemSettingsProvider& catalog);

// The others are logged and left out.
std::vector<GenericRewardSettings> ExistingRewards(std::vector<GenericRewardSettings> rewards,
                                                   const IBoardItemSettingsProvider& catalog);
