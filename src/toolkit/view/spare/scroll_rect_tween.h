#pragma once

#include "toolkit/view/tween_manager.h"

// Scrolls the scroll area that is a component of its target.
class ScrollRectTween : public TweenManager {
 public:
  using TweenManager::TweenManager;
  Vec2 TargetNormalizedPosition;  // 0 to 1 on each axis
  void Read(const Attributes& attributes) override;

 protected:
  std::shared_ptr<ValueTween> TriggerTween() override;
};
