#include "events/view/reward_icons.h"

#include "catalog/board_item_database.h"
#include "economy/rewards/reward_sprite_id.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/scene/object.h"
#include "platform/engine/text/text.h"
#include "values/generic_reward_settings.h"

void ShowRewardIcons(Object& row, const std::vector<GenericRewardSettings>& rewards,
                     const BoardItemDatabase& pictures) {
  size_t index = 0;
  for (const auto& icon : row.Children()) {
    const bool isUsed = index < rewards.size();
    icon->SetActive(isUsed);
    if (isUsed) {
      const GenericRewardSettings& reward = rewards[index];
      icon->Get<Image>()->SetSprite(pictures.GetById(GetRewardSpriteId(reward)));
      const int amount = reward.GetRewardQuantityOrDefault();
      if (auto* text = icon->InChildren<Text>()) {
        text->SetText(amount > 1 ? std::to_string(amount) : "");
      }
    }
    ++index;
  }
}
