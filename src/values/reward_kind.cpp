/*
 * Sorts a reward into one kind by the first part that is present, in a fixed order. One overload
 * judges the whole reward, the other its event part, and IsCardPack joins the two.
 */
#include "values/reward_kind.h"

#include "values/generic_reward_settings.h"

RewardKind KindOf(const GenericRewardSettings& reward) {
  if (reward.currencyReward) return RewardKind::Currency;
  if (reward.itemReward) return RewardKind::Item;
  if (reward.energyReward) return RewardKind::Energy;
  if (reward.experienceReward) return RewardKind::Experience;
  if (reward.genericLiveOpsReward) return RewardKind::LiveOps;
  return reward.genericIAPReward ? RewardKind::IAP : RewardKind::Nothing;
}

LiveOpsRewardKind KindOf(const GenericLiveOpsRewardsSettings& reward) {
  // Tested against 0 because the id is no optional. A pack with points beside it is still a pack.
  if (reward.eventCardPackId != 0) return LiveOpsRewardKind::CardPack;
  if (reward.eventPointsReward) return LiveOpsRewardKind::EventPoints;
  if (reward.eventLevelUpgradeReward) return LiveOpsRewardKind::EventLevelUpgrade;
  if (reward.eventProgressionReward) return LiveOpsRewardKind::EventProgression;
  return reward.smartReward ? LiveOpsRewardKind::Smart : LiveOpsRewardKind::Nothing;
}

bool IsCardPack(const GenericRewardSettings& reward) {
  // The first test must stay first: only the kind LiveOps proves that the optional may be
  // dereferenced. A pack beside currency therefore does not count as one.
  return KindOf(reward) == RewardKind::LiveOps &&
         KindOf(*reward.genericLiveOpsReward) == LiveOpsRewardKind::CardPack;
}
