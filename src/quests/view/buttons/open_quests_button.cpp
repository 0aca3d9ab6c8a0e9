/*
 * Changes the look of the button with its notification state and feeds the bar of the board's
 * variant.
 */
#include "quests/view/buttons/open_quests_button.h"

#include <utility>

#include "platform/engine/scene/templates.h"

void OpenQuestsButton::Read(const Attributes& attributes) {
  completeSkin_ = attributes.Text("completeSkin", defaultSkin_);
}

void OpenQuestsButton::SetNotificationActive(bool isActive) {
  BaseHUDButton::SetNotificationActive(isActive);
  background_->SetSkin(isActive ? completeSkin_ : defaultSkin_);
  // std::exchange stores the new state and yields the old one. Callers repeat the same state at
  // each sync, and only a change may switch the bounce.
  if (std::exchange(isNotifying_, isActive) != isActive) SetBounceAnimationActive(isActive);
}

void OpenQuestsButtonOrders::SetProgressBarText(int current, int goal) {
  fillBar_->UpdateSlider(static_cast<float>(current), static_cast<float>(goal));
}
