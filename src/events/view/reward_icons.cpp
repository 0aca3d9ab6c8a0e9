/*
 * Walks the children of the row and the list of rewards in step, so the place of a child decides
 * which reward it shows.
 */
#include "events/view/reward_icons.h"

#include "economy/rewards/reward_sprites.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/scene/object.h"
#include "platform/engine/text/text.h"
#include "values/generic_reward_settings.h"

void ShowRewardIcons(Object& row, const std::vector<GenericRewardSettings>& rewards,
                     const RewardSprites& pictures) {
  size_t index = 0;
  for (const auto& icon : row.Children()) {
    const bool isUsed = index < rewards.size();
    icon->SetActive(isUsed);
    if (isUsed) {
      const GenericRewardSettings& reward = rewards[index];
      icon->Get<Image>()->SetSprite(pictures.GetRewardSprite(reward));
      const int amount = reward.GetRewardQuantityOrDefault();
      if (auto* text = icon->InChildren<Text>()) {
        // A number is shown from 2 up; an amount of 1 or less clears what an earlier reward left
        // in the text.
        text->SetText(amount > 1 ? std::to_string(amount) : "");
      }
    }
    ++index;
  }
}
