#pragma once

#include "base/event.h"
#include "values/generic_reward_settings.h"

// Pays the gifts that wait for the player at the backend, each exactly once.
class IRemoteRewardModel {
 public:
  virtual ~IRemoteRewardModel() = default;
  // One amount of currency, or one item. The player owns it already.
  Event<GenericRewardSettings> OnGiftGranted;
};
