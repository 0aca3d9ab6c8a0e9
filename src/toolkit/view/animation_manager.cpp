/*
 * Runs the subscribed animations from a single motion. The first Subscribe starts an
 * AnimationDriver, whose Step calls Animate on the manager until the list is empty.
 * DrivenAnimation ties the subscription to a component's life, and the two animations at the end
 * change their object's angle or scale.
 */
#include "toolkit/view/animation_manager.h"

#include <algorithm>

#include "base/log.h"
#include "platform/engine/motion/motions.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"

class AnimationDriver : public Motion {
 public:
  explicit AnimationDriver(AnimationManager& manager) : manager_(manager) {}

 protected:
  bool Step(double seconds) override {
    return manager_ && manager_->Animate(static_cast<float>(seconds));
  }

 private:
  Ref<AnimationManager> manager_;
};

void AnimationManager::Subscribe(IAnimation& animation) {
  if (std::ranges::find(animations_, &animation) != animations_.end()) return;
  animations_.push_back(&animation);
  // exchange returns the old state, so a second driver is not started while one runs.
  if (!std::exchange(isDriven_, true)) motions_.Start(std::make_shared<AnimationDriver>(*this));
}

void AnimationManager::Unsubscribe(IAnimation& animation) {
  // Blanks the slot instead of erasing it, because a running Animate walks the list by index.
  std::ranges::replace(animations_, &animation, nullptr);
}

bool AnimationManager::Animate(float deltaTime) {
  // The count is fixed first, so an animation that subscribes during the loop waits for the next
  // frame. Indexes stay valid even if the list then moves in memory.
  const size_t count = animations_.size();
  for (size_t i = 0; i < count; ++i) {
    if (!animations_[i]) continue;
    // One failing animation must not stop those after it, and it stays subscribed.
    try {
      animations_[i]->Animate(deltaTime);
    } catch (...) {
      LogException(std::current_exception(), "an animation failed");
    }
  }
  std::erase(animations_, nullptr);
  // Cleared together with the false result, so a later Subscribe starts a new driver.
  isDriven_ = !animations_.empty();
  return isDriven_;
}

void DrivenAnimation::OnCreated() {
  manager_ = Service<AnimationManager>();
  manager_->Subscribe(*this);
}

void DrivenAnimation::OnDestroyed() {
  if (manager_) manager_->Unsubscribe(*this);
}

void RotationAnimation::Read(const Attributes& attributes) {
  rotation = attributes.Number("rotation");
  alwaysAnimate = attributes.Flag("alwaysAnimate");
}

bool RotationAnimation::IsVisible() const {
  return IsEnabled() && GetObject().WorldRect().Overlaps(GetStage().Seen());
}

void RotationAnimation::Animate(float deltaTime) {
  if (alwaysAnimate || IsVisible()) GetObject().angle += rotation * deltaTime;
}

void UISizeAnimation::Read(const Attributes& attributes) {
  animationCurve = Curve(attributes.Text("sizeCurve"),
                         attributes.Flag("repeats") ? Curve::Beyond::Repeat : Curve::Beyond::Stay);
}

void UISizeAnimation::Animate(float deltaTime) {
  time_ += deltaTime;
  const float scale = animationCurve.At(time_);
  GetObject().scale = {scale, scale};
}
