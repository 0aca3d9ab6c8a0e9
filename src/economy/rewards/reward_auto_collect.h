#pragma once

#include "values/outcome_settings.h"
#include "values/reward_kind.h"

// What flies to its counter by itself; items and the things of events wait for the player.
struct RewardAutoCollectManager {
  static bool AutoCollectEnabled(const GenericRewardSettings& reward) {
    switch (KindOf(reward)) {
      case RewardKind::Currency:
      case RewardKind::Energy:
      case RewardKind::Experience:
        return true;
      case RewardKind::Item:
      case RewardKind::LiveOps:
      case RewardKind::IAP:
      case RewardKind::Nothing:
        return false;
    }
  }
  static bool AutoCollectEnabled(const GenericSetbackSettings& setback) {
    return setback.currencySetback.has_value();
  }
};
