#include "economy/rewards/reward_sprite_id.h"

#include <fmt/core.h>

#include "base/error.h"

static int CurrencySpriteId(CurrencyType type) {
  if (type == CurrencyType::Soft) return kSoftCurrencyItemId;
  if (type == CurrencyType::Hard) return kHardCurrencyItemId;
  throw ArgumentError(fmt::format("Reward item id not defined for type {}", NameOf(type)));
}

int GetRewardSpriteId(const GenericRewardSettings& reward) {
  if (reward.itemReward) return reward.itemReward->id;
  if (reward.currencyReward) return CurrencySpriteId(reward.currencyReward->currencyType);
  if (reward.energyReward) return kEnergyItemId;
  if (reward.experienceReward) return kExperienceItemId;
  if (reward.genericLiveOpsReward && reward.genericLiveOpsReward->eventCardPackId != 0) {
    return reward.genericLiveOpsReward->eventCardPackId;
  }
  throw InvalidOperationError("Could not find sprite for this specified reward!");
}

int GetSetbackSpriteId(const GenericSetbackSettings& setback) {
  if (setback.itemSetback) return setback.itemSetback->id;
  if (setback.currencySetback) return CurrencySpriteId(setback.currencySetback->currencyType);
  throw InvalidOperationError("Could not find sprite for this specified setback!");
}
