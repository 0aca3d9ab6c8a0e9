/*
 * Shows, hides and animates the button for a waiting special order.
 */
#include "orders/view/special_orders_button.h"

#include <utility>

static constexpr std::string_view kSpecialOrderIdleClip = "CompleteIdle";

void SpecialOrdersButton::Show(std::string_view portrait) {
  portrait_->SetSprite(portrait);
  GetObject().SetActive(true);
  SetNotificationActive(true);
}

void SpecialOrdersButton::Hide() {
  SetNotificationActive(false);
  GetObject().SetActive(false);
}

void SpecialOrdersButton::SetNotificationActive(bool isActive) {
  BaseHUDButton::SetNotificationActive(isActive);
  // The exchange yields the old state, so the bounce is switched only on a change and a repeated
  // Show does not start it again.
  if (std::exchange(isNotifying_, isActive) != isActive) SetBounceAnimationActive(isActive);
}

void SpecialOrdersButton::PlayCompleteShowAnimation() {
  completion_.Start(PlayCompletion(animation_));
}

void SpecialOrdersButton::PlayCompleteIdleAnimation() {
  // Otherwise a routine still waiting for the first clip could resume and start the idle one
  // again.
  completion_.Stop();
  animation_->Play(kSpecialOrderIdleClip);
}

Routine SpecialOrdersButton::PlayCompletion(Ref<ClipPlayer> clips) {
  co_await clips->Play("CompleteShow");
  clips->Play(kSpecialOrderIdleClip);
}
