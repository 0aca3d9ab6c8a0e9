/*
 * Moves the row of cards between two parents, shifting the card spawn to suit each, and reads the
 * two card curves from attributes.
 */
#include "hud/view/side_notifications/side_notification_ui_view.h"

#include <climits>

#include "platform/engine/scene/templates.h"

void SideNotificationUIView::StandOnBoard(Object& container) {
  GetObject().SetParent(container);
  GetObject().at = placeOnBoard_;
  cardSpawn_->at.x = 0;
}

void SideNotificationUIView::StandBelow(Object& badges) {
  GetObject().SetParent(badges);
  GetObject().SetSiblingIndex(INT_MAX);  // others may have come since
  // Cancels the left offset of the badges: a left edge at 40 puts the spawn at -40.
  cardSpawn_->at.x = -badges.WorldRect().Left();
}

void SideNotificationUIView::Read(const Attributes& attributes) {
  hideCurve_ = Curve(attributes.Text("hideAnimationCardCurve"));
  backCurve_ = Curve(attributes.Text("backToAppearAnimationCardCurve"));
}
