#include "economy/rewards/reward_sprites.h"

#include "catalog/board_item_database.h"
#include "catalog/card_pack_database.h"
#include "economy/rewards/amount_sprite_databases.h"
#include "economy/rewards/currency_sprite_database.h"
#include "values/reward_kind.h"

std::string RewardSprites::GetRewardSprite(const GenericRewardSettings& reward) const {
  switch (KindOf(reward)) {
    case RewardKind::Currency:
      return currencies_.GetByCurrencyReward(*reward.currencyReward);
    case RewardKind::Item:
      return items_.GetLargeById(reward.itemReward->id);
    case RewardKind::Energy:
      return energy_.GetByEnergyReward(*reward.energyReward);
    case RewardKind::Experience:
      return experience_.GetByExperienceReward(*reward.experienceReward);
    case RewardKind::LiveOps:
      if (const int pack = reward.genericLiveOpsReward->eventCardPackId) {
        return packs_.GetPackSpriteById(pack);
      }
      return "";
    case RewardKind::IAP:
    case RewardKind::Nothing:
      return "";
  }
  return "";
}
