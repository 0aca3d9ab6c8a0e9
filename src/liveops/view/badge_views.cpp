/*
 * Adjusts the picture, timer and mark of an event's badge to its state.
 */
#include "liveops/view/badge_views.h"

void LiveOpsBadgeUIView::SetAnnounced(bool isAnnounced) {
  badgeIcon_->GetObject().opacity = isAnnounced ? 0.6f : 1;
}

void LiveOpsBadgeUIView::SetTimerActive(bool isActive) {
  timerContainer_->SetActive(isActive);
  // With a timer the picture returns to the height it had when the view was built.
  badgeIcon_->GetObject().at.y = isActive ? iconHeight_ : GetObject().size.y / 2;
}

void LiveOpsBadgeUIView::SetNotificationActive(bool isActive) {
  // Templates may lack the mark; the call then does nothing.
  if (notification_) notification_->SetActive(isActive);
}
