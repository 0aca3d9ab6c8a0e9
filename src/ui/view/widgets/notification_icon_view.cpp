/*
 * Swaps the mark's text with its "!" and starts its clips as it is enabled.
 */
#include "ui/view/widgets/notification_icon_view.h"

#include "platform/engine/scene/templates.h"

void NotificationIconView::SetTextActive(bool isActive) {
  text_->GetObject().SetActive(isActive);
  exclamationMark_->SetActive(!isActive);
}

void NotificationIconView::PlayShowAndShakeAnimation() {
  if (IsEnabled()) shake_.Start(ShowAndShake(animation_));
}

Routine NotificationIconView::ShowAndShake(Ref<ClipPlayer> animation) {
  co_await animation->Play("MissionCheckIconAppear");
  // Awaiting the first clip makes this second count from its end; the last Play is not awaited, so
  // the routine ends as the loop starts.
  co_await Seconds(1);
  animation->Play("MissionCheckIconShakeLoop");
}

void NotificationIconView::Read(const Attributes& attributes) {
  shakes_ = attributes.Flag("shakes");
}

void NotificationIconView::OnEnabled() {
  if (shakes_) PlayShowAndShakeAnimation();
}

void NotificationHighlightTrigger::OnEnabled() {
  auto* notification = GetObject().Get<NotificationIconView>();
  // An object without a mark is left as it is.
  if (!notification) return;
  notification->SetHighLightActive(true);
  notification->PlayHighlightAnimation();
}
