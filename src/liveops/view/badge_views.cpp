#include "liveops/view/badge_views.h"

void LiveOpsBadgeUIView::SetBackgroundIcon(std::string_view skin) {
  skin_ = skin;
  ShowBackground();
}

void LiveOpsBadgeUIView::SetAnnounced(bool isAnnounced) {
  isAnnounced_ = isAnnounced;
  badgeIcon_->GetObject().opacity = isAnnounced ? 0.6f : 1;
  ShowBackground();
}

void LiveOpsBadgeUIView::ShowBackground() {
  backgroundIcon_->SetSkin(isAnnounced_ ? "badge-soon" : skin_);
}

void LiveOpsBadgeUIView::SetTimerActive(bool isActive) {
  timerContainer_->SetActive(isActive);
  badgeIcon_->GetObject().at.y = isActive ? iconHeight_ : GetObject().size.y / 2;
}

void LiveOpsBadgeUIView::SetNotificationActive(bool isActive) {
  if (notification_) notification_->SetActive(isActive);
}
