#pragma once

#include "values/outcome_settings.h"

// What flies to its counter by itself; items and the things of events wait for the player.
struct RewardAutoCollectManager {
  static bool AutoCollectEnabled(const GenericRewardSettings& reward) {
    return reward.currencyReward || reward.energyReward || reward.experienceReward;
  }
  static bool AutoCollectEnabled(const GenericSetbackSettings& setback) {
    return setback.currencySetback.has_value();
  }
};
