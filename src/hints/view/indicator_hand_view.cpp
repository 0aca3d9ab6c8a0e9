#include "hints/view/indicator_hand_view.h"

#include "platform/engine/scene/stage.h"
#include "ui/view/canvas_sorting.h"

void IndicatorHandView::SetSortingOrder(CanvasId canvas) { SetCanvas(GetObject(), canvas); }

void IndicatorHandView::SetPosition(Vec2 pixel) {
  SetUpdating(false);
  pointer_->angle = 0;
  pointer_->SetWorldCenter(pixel);
}

void IndicatorHandView::PlacePointer(Object& target, CanvasId canvas, Vec2 offset) {
  target_ = target;
  offset_ = offset;
  SetSortingOrder(canvas);
  SetUpdating(true);
  LateUpdate();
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
  pointer_->angle = place.y > kScreenSize.y - kRoomForTheHand ? kFromAbove : 0;
  pointer_->SetWorldCenter(place);
}
