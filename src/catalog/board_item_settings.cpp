/*
 * Compares drop rates with a tolerance and decides which single kind a collectible counts as. The
 * kind follows a fixed precedence, with the reward asked first and the item's other members after
 * it.
 */
#include "catalog/board_item_settings.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "values/reward_kind.h"

bool DroppableItemSettings::operator==(const DroppableItemSettings& other) const {
  // The tolerance grows with the rates, about 0.0000005 for a rate of 0.5. The tiny lower limit
  // keeps it above zero, without which two rates of 0 would fail the strict comparison below.
  const float tolerance = std::max(1e-6f * std::max(std::abs(dropRate), std::abs(other.dropRate)),
                                   8 * std::numeric_limits<float>::denorm_min());
  return dropId == other.dropId && std::abs(dropRate - other.dropRate) < tolerance;
}

static CollectibleType CollectibleTypeOf(CurrencyType currency) {
  if (currency == CurrencyType::Soft) return CollectibleType::SoftCurrency;
  return currency == CurrencyType::Hard ? CollectibleType::HardCurrency : CollectibleType::None;
}

// What only events count is told by the item's other members first.
static CollectibleType CollectibleTypeOf(const GenericRewardSettings& reward) {
  switch (KindOf(reward)) {
    case RewardKind::Currency:
      return CollectibleTypeOf(reward.currencyReward->currencyType);
    case RewardKind::Energy:
      return CollectibleType::Energy;
    case RewardKind::Experience:
      return CollectibleType::Experience;
    case RewardKind::Item:
    case RewardKind::LiveOps:
    case RewardKind::IAP:
    case RewardKind::Nothing:
      return CollectibleType::None;
  }
}

CollectibleType BoardItemSettings::GetCollectibleType() const {
  // Without the collectible part only the live ops part can make it one.
  if (!collectible) return liveOpsCollectible ? CollectibleType::LiveOps : CollectibleType::None;
  const std::optional<GenericRewardSettings>& reward = collectible->reward;
  // A reward that maps to None does not settle the matter; the members below still get their turn.
  if (reward && CollectibleTypeOf(*reward) != CollectibleType::None) {
    return CollectibleTypeOf(*reward);
  }
  if (collectible->dashEventCollectible) return CollectibleType::DashEvent;
  // The order decides when several are set: an item with both timeSkip and infiniteEnergy is a
  // TimeBooster.
  if (collectible->timeSkip) return CollectibleType::TimeBooster;
  if (collectible->infiniteEnergy) return CollectibleType::InfiniteEnergy;
  if (liveOpsCollectible || (reward && reward->genericLiveOpsReward)) {
    return CollectibleType::LiveOps;
  }
  return CollectibleType::None;
}
