#include "catalog/board_item_settings.h"

#include <algorithm>
#include <cmath>
#include <limits>

bool DroppableItemSettings::operator==(const DroppableItemSettings& other) const {
  const float tolerance = std::max(1e-6f * std::max(std::abs(dropRate), std::abs(other.dropRate)),
                                   8 * std::numeric_limits<float>::denorm_min());
  return dropId == other.dropId && std::abs(dropRate - other.dropRate) < tolerance;
}

static CollectibleType CollectibleTypeOf(const GenericRewardSettings& reward) {
  if (reward.currencyReward) {
    const CurrencyType currency = reward.currencyReward->currencyType;
    if (currency == CurrencyType::Soft) return CollectibleType::SoftCurrency;
    if (currency == CurrencyType::Hard) return CollectibleType::HardCurrency;
  }
  if (reward.energyReward) return CollectibleType::Energy;
  if (reward.experienceReward) return CollectibleType::Experience;
  return CollectibleType::None;
}

CollectibleType BoardItemSettings::GetCollectibleType() const {
  if (!collectible) return liveOpsCollectible ? CollectibleType::LiveOps : CollectibleType::None;
  const std::optional<GenericRewardSettings>& reward = collectible->reward;
  if (reward && CollectibleTypeOf(*reward) != CollectibleType::None) {
    return CollectibleTypeOf(*reward);
  }
  if (collectible->dashEventCollectible) return CollectibleType::DashEvent;
  if (collectible->timeSkip) return CollectibleType::TimeBooster;
  if (collectible->infiniteEnergy) return CollectibleType::InfiniteEnergy;
  if (liveOpsCollectible || (reward && reward->genericLiveOpsReward)) {
    return CollectibleType::LiveOps;
  }
  return CollectibleType::None;
}
