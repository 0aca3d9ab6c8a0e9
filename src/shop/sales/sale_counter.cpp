#include "shop/sales/sale_counter.h"

#include "economy/rewards/reward_manager.h"

void SaleCounter::HandOut(int itemId) const {
  rewards.GrantReward(GenericRewardSettings::CreateItemRewardSettings(itemId, 1), true,
                      RewardType::Other, RewardSource::Shop);
}
