#pragma once

#include <string_view>

#include "platform/engine/drawing/image.h"
#include "ui/view/widgets/base_hud_button.h"
#include "ui/view/widgets/notification_icon_view.h"

// The reward box: the item that a tap puts on the board, and how many wait.
class RewardInventoryView : public BaseHUDButton {
 public:
  using BaseHUDButton::BaseHUDButton;

  void SetIcon(std::string_view sprite) { icon_->SetSprite(sprite); }
  void SetNotification(int count);
  void PlayRewardAvailableAnimation() { animation_->Play("RewardInventoryAnimation"); }

 private:
  Part<Image> icon_{*this, "icon"};
  Part<NotificationIconView> notification_{*this, "notification"};
};
