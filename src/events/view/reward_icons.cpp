#include "events/view/reward_icons.h"

#include "catalog/board_item_database.h"
#include "economy/rewards/reward_sprite_id.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/scene/object.h"
#include "values/generic_reward_settings.h"

void ShowRewardIcons(Object& row, const std::vector<GenericRewardSettings>& rewards,
                     const BoardItemDatabase& pictures) {
  size_t index = 0;
  for (const auto& icon : row.Children()) {
    const bool isUsed = index < rewards.size();
    icon->SetActive(isUsed);
    if (isUsed) icon->Get<Image>()->SetSprite(pictures.GetById(GetRewardSpriteId(rewards[index])));
    ++index;
  }
}
