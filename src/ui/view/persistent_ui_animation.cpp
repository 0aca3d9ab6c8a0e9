#include "ui/view/persistent_ui_animation.h"

#include "base/scope.h"
#include "platform/engine/motion/motions.h"
#include "platform/engine/motion/tween.h"

Ending PersistentUIAnimation::FadeTo(float opacity) {
  constexpr double kSeconds = 0.25;
  if (fade_) fade_->Complete();
  fade_ = std::make_shared<ValueTween>(OpacityOf(GetObject()), Vec2{opacity, opacity}, kSeconds);
  return Service<Motions>().Start(fade_);
}

UIHold PersistentUIAnimation::HoldInput() {
  CountHolds(1);
  return UIHold([self = Ref<PersistentUIAnimation>(this)] {
    if (self) self->CountHolds(-1);
  });
}

void PersistentUIAnimation::CountHolds(int change) {
  holds_ += change;
  GetObject().isInteractable = IsInteractable();
}
