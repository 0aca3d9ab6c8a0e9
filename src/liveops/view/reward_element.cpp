/*
 * Finds a reward's icon, normal or large, by passing the reward with both databases to the
 * economy's icon functions.
 */
#include "liveops/view/reward_element.h"

#include "economy/rewards/reward_sprite_id.h"

std::string LiveOpsRewardPictures::SpriteOf(const GenericRewardSettings& reward) const {
  return GetRewardIcon(reward, items_, packs_);
}

std::string LiveOpsRewardPictures::LargeSpriteOf(const GenericRewardSettings& reward) const {
  return GetLargeRewardIcon(reward, items_, packs_);
}
