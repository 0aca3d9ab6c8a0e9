/*
 * Places a pointing hand either at a fixed pixel or over an object that it follows. PlacePointer
 * stores target, offset and angle, from which LateUpdate works out the place afresh; SetPosition
 * turns that updating off.
 */
#include "hints/view/indicator_hand_view.h"

#include "platform/engine/scene/stage.h"
#include "ui/view/canvas_sorting.h"
#include "ui/view/popup_ui.h"

void IndicatorHandView::Hide() {
  // Cancels a placing that still waits for a popup, which would otherwise bring the hidden hand
  // back.
  popupOpening_ = {};
  GetObject().SetActive(false);
}

void IndicatorHandView::SetSortingOrder(CanvasId canvas) { SetCanvas(GetObject(), canvas); }

void IndicatorHandView::SetPosition(Vec2 pixel) {
  // The old target is kept, so LateUpdate would pull the hand back to it.
  SetUpdating(false);
  pointer_->angle = 0;
  pointer_->SetWorldCenter(pixel);
}

void IndicatorHandView::PlacePointer(Object& target, CanvasId canvas, Vec2 offset,
                                     std::optional<float> angle) {
  popupOpening_ = {};
  target_ = target;
  offset_ = offset;
  angle_ = angle;
  SetSortingOrder(canvas);
  SetUpdating(true);
  // Puts the hand in place at once, not a frame later.
  LateUpdate();
}

void IndicatorHandView::PlacePointer(Object& target, CanvasId canvas, const PopupUI& popup,
                                     Vec2 offset, std::optional<float> angle) {
  // The target may be gone when the popup has opened, hence the check. PlacePointer then drops
  // this subscription, so a later opening does nothing.
  popupOpening_ = popup.OnOpenAnimationFinished.Subscribe([=, this, target = Ref(target)] {
    if (!target) return;
    Show();
    PlacePointer(*target, canvas, offset, angle);
  });
}

void IndicatorHandView::PlacePointerOverBackButton(Object& button, CanvasId canvas) {
  constexpr float kFromTheRight = 270;
  PlacePointer(button, canvas, Vec2(), kFromTheRight);
}

Ending IndicatorHandView::PlayPressAnimation() { return clips_->Play("HandItemPressAnimation"); }

Ending IndicatorHandView::PlayReleaseAnimation() {
  return clips_->Play("HandItemReleaseAnimation");
}

void IndicatorHandView::HandLoopingPressAnimation() { clips_->Play("HandLoopingPressAnimation"); }

void IndicatorHandView::LateUpdate() {
  constexpr float kRoomForTheHand = 190;
  constexpr float kFromAbove = 180;
  if (!target_) return;
  const Vec2 place = target_->WorldCenter() + offset_;
  // Here y grows downwards. With the bottom at 1920 the limit is 1730: a target at 1850 gets the
  // hand from above, unless an angle was given.
  const bool hasRoom = place.y <= GetStage().Seen().Bottom() - kRoomForTheHand;
  pointer_->angle = angle_.value_or(hasRoom ? 0 : kFromAbove);
  pointer_->SetWorldCenter(place);
}
