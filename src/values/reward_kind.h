#pragma once

struct GenericLiveOpsRewardsSettings;
struct GenericRewardSettings;

// What a reward is. Go through the kinds by a switch without `default`: the compiler then names
// every place that a new one touches.
enum class RewardKind { Nothing, Currency, Item, Energy, Experience, LiveOps, IAP };
enum class LiveOpsRewardKind {
  Nothing,
  CardPack,
  EventPoints,
  EventLevelUpgrade,
  EventProgression,
  Smart
};

// Of several parts the first in this order is the reward, as it is when it is granted.
RewardKind KindOf(const GenericRewardSettings& reward);
LiveOpsRewardKind KindOf(const GenericLiveOpsRewardsSettings& reward);

bool IsCardPack(const GenericRewardSettings& reward);
