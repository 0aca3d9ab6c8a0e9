/*
 * Shows a line of text by restarting its clip, and places the collectible variant so that its pill
 * keeps within the screen.
 */
#include "hud/view/toasts/toast_notification_view.h"

#include <algorithm>

#include "platform/engine/layout/layout.h"
#include "platform/engine/scene/stage.h"

void ToastNotificationView::Show(std::string_view message) {
  GetObject().SetActive(true);
  message_->SetText(message);
  animation_->Play();
}

void ToastNotificationView::SetIndicatorActive(bool isActive) {
  if (indicator_) indicator_->SetActive(isActive);
}

void CollectibleToastNotificationView::ShowAt(Vec2 place, std::string_view message) {
  constexpr float kMargin = 12;
  Show(message);
  // The pill's width is read next and must already fit the new message.
  RebuildLayout(pill_->GetObject());
  // A pill 100 wide reaches 62 to each side, so on a screen 400 wide x stays within 62 and 338.
  // The cap at half the screen keeps the clamp's bounds in order for a wider pill.
  const float reach = std::min(pill_->GetObject().Size().x / 2 + kMargin, kScreenSize.x / 2);
  GetObject().SetWorldCenter({std::clamp(place.x, reach, kScreenSize.x - reach), place.y});
}
