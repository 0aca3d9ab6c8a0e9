#pragma once

#include "toolkit/view/tween_manager.h"

class FillBar;

// Lets the bar that it stands in glide to a value:
//   <FillBar id="bar"><FillBarTween id="glide" duration="0.8"/>
class FillBarTween : public TweenManager {
 public:
  using TweenManager::TweenManager;

  float TargetValue = 0;  // from 0 to 1; to="..." in the template

  void Read(const Attributes& attributes) override;

 protected:
  FillBar& Bar();
  std::shared_ptr<ValueTween> TriggerTween() override;
};

// The same for a <ContinuousFillBarUI>, which is empty until it first plays.
class ContinuousFillBarTween : public FillBarTween {
 public:
  using FillBarTween::FillBarTween;

  void OnCreated() override;
};
