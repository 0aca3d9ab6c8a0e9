#include "liveops/view/reward_element.h"

#include "catalog/board_item_database.h"
#include "catalog/card_pack_database.h"
#include "economy/rewards/reward_sprite_id.h"

std::string LiveOpsRewardPictures::SpriteOf(const GenericRewardSettings& reward) const {
  const int id = GetRewardSpriteId(reward);
  return reward.genericLiveOpsReward ? packs_.GetPackSpriteById(id) : items_.GetById(id);
}

std::string LiveOpsRewardPictures::LargeSpriteOf(const GenericRewardSettings& reward) const {
  return reward.genericLiveOpsReward ? SpriteOf(reward)
                                     : items_.GetLargeById(GetRewardSpriteId(reward));
}
