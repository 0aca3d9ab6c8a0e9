/*
 * Picks a picture by the first part that is set, in the order energy, currency, experience, item,
 * card pack. The order of the checks is the rule: energy with coins shows energy here, although
 * GetQuantityString puts the currency's icon on it.
 */
#include "economy/rewards/reward_sprites.h"

#include "catalog/board_item_database.h"
#include "catalog/card_pack_database.h"
#include "economy/rewards/amount_sprite_databases.h"
#include "economy/rewards/currency_sprite_database.h"
#include "values/generic_reward_settings.h"

std::string RewardSprites::GetRewardSprite(const GenericRewardSettings& reward) const {
  if (reward.energyReward) return energy_.GetByEnergyReward(*reward.energyReward);
  if (reward.currencyReward) return currencies_.GetByCurrencyReward(*reward.currencyReward);
  if (reward.experienceReward) return experience_.GetByExperienceReward(*reward.experienceReward);
  if (reward.itemReward) return items_.GetLargeById(reward.itemReward->id);
  const int pack = reward.genericLiveOpsReward ? reward.genericLiveOpsReward->eventCardPackId : 0;
  return pack ? packs_.GetPackSpriteById(pack) : "";
}
