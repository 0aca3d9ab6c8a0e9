#pragma once

#include "toolkit/view/tween_manager.h"

// Lets the bar that it stands in glide to a value. The bar is empty until it first plays:
//   <ContinuousFillBarUI id="bar"><ContinuousFillBarTween id="glide" duration="0.8"/>
class ContinuousFillBarTween : public TweenManager {
 public:
  using TweenManager::TweenManager;

  float TargetValue = 0;  // from 0 to 1; to="..." in the template

  void Read(const Attributes& attributes) override;
  void OnCreated() override;

 protected:
  std::shared_ptr<ValueTween> TriggerTween() override;
};
