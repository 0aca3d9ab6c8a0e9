#pragma once

#include <vector>

#include "base/event.h"
#include "base/ref.h"
#include "values/generic_reward_settings.h"

// One step on the ladder of an event: locked, then unlocked by points, then claimed.
class IClaimableRewardModel : public Referable {
 public:
  virtual ~IClaimableRewardModel() = default;

  virtual int RewardId() const = 0;
  virtual int PointsGoal() const = 0;
  virtual const std::vector<GenericRewardSettings>& Rewards() const = 0;
  virtual bool Unlocked() const = 0;
  virtual bool Claimed() const = 0;

  virtual void UnlockReward() = 0;
  virtual void ClaimReward(bool silent) = 0;

  Event<> OnUnlock;
  Event<> OnClaimed;
};
