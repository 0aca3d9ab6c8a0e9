/*
 * Checks that the catalog has an item, and grants one piece of it as a shop reward.
 */
#include "shop/sales/sale_counter.h"

#include "economy/rewards/existing_rewards.h"
#include "economy/rewards/reward_manager.h"

bool SaleCounter::CanHandOut(int itemId) const {
  const auto item = GenericRewardSettings::CreateItemRewardSettings(itemId, 1);
  // What the catalog lacks is filtered out, which leaves the list empty.
  return !ExistingRewards({item}, catalog).empty();
}

void SaleCounter::HandOut(int itemId) const {
  rewards.GrantReward(GenericRewardSettings::CreateItemRewardSettings(itemId, 1), true,
                      RewardType::Other, RewardSource::Shop);
}
