#pragma once

#include <optional>
#include <vector>

#include "base/event.h"
#include "base/ref.h"
#include "values/outcome_settings.h"

// The one place where a reward becomes something that the player owns. A reward pays its first part
// only: currency, items, energy, experience or a card pack. Items go to the reward box of
// `boardId`, else of the reward's own board, else of the main one.
class IRewardManagerModel : public Referable {
 public:
  virtual ~IRewardManagerModel() = default;

  virtual void GrantReward(const GenericRewardSettings& reward, bool silent, RewardType rewardType,
                           RewardSource source, std::optional<int> boardId = {}) = 0;
  virtual void GrantRewards(std::vector<GenericRewardSettings> rewards, bool silent,
                            RewardType rewardType, RewardSource source,
                            std::optional<int> boardId = {}) = 0;
  virtual void GrantOutcome(const OutcomeSettings& outcome, bool silent, RewardType rewardType,
                            RewardSource source, std::optional<int> boardId = {}) = 0;
  // Takes its currency, or nothing when the player has less.
  virtual void GrantSetback(const GenericSetbackSettings& setback, bool silent,
                            RewardType rewardType, RewardSource source,
                            std::optional<int> boardId = {}) = 0;

  virtual int GetRewardInventoryCount(int boardId) const = 0;

  Event<> OnRewardGranted;   // after each reward and setback
  Event<> OnRewardsGranted;  // after a whole list
};
