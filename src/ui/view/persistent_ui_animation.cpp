/*
 * Fades the object and counts who blocks or frees its input; each change of a count recomputes
 * isInteractable.
 */
#include "ui/view/persistent_ui_animation.h"

#include "base/scope.h"
#include "platform/engine/motion/motions.h"
#include "platform/engine/motion/tween.h"

Ending PersistentUIAnimation::FadeTo(float opacity) {
  constexpr double kSeconds = 0.25;
  // The previous fade is completed before the new one takes its place.
  if (fade_) fade_->Complete();
  fade_ = std::make_shared<ValueTween>(OpacityOf(GetObject()), Vec2{opacity, opacity}, kSeconds);
  return Service<Motions>().Start(fade_);
}

UIHold PersistentUIAnimation::HoldInput() { return Count(&PersistentUIAnimation::holds_); }

UIHold PersistentUIAnimation::FreeInput() { return Count(&PersistentUIAnimation::frees_); }

UIHold PersistentUIAnimation::Count(int PersistentUIAnimation::*holds) {
  const auto add = [holds](PersistentUIAnimation& self, int change) {
    // With two holds and one free it takes input; dropping the free leaves 0 frees and blocks it
    // again.
    self.*holds += change;
    self.GetObject().isInteractable = self.IsInteractable();
  };
  add(*this, 1);
  return UIHold([self = Ref<PersistentUIAnimation>(this), add] {
    // A hold may outlive this component.
    if (self) add(*self, -1);
  });
}
