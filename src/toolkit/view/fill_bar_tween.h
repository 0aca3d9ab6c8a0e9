#pragma once

#include "toolkit/view/tween_manager.h"

// A bar that is filled to a fraction.
class IFillBar {
 public:
  virtual ~IFillBar() = default;
  virtual float FillAmount() const = 0;
  virtual void SetFillAmount(float amount) = 0;
};

// Fills the bar that is a component of its target. Reads its end value from to="...".
class CompetitionTrackFillBarTween : public TweenManager {
 public:
  using TweenManager::TweenManager;
  float TargetValue = 0;
  void Read(const Attributes& attributes) override;

 protected:
  std::shared_ptr<ValueTween> TriggerTween() override;
};
