/*
 * Gives TweenManager a tween that runs from the ratio a bar has to TargetValue, reading and
 * writing through the FillBar of the target object.
 */
#include "ui/view/widgets/continuous_fill_bar_tween.h"

#include "base/error.h"
#include "platform/engine/scene/templates.h"
#include "ui/view/widgets/fill_bars.h"

void FillBarTween::Read(const Attributes& attributes) {
  TweenManager::Read(attributes);
  TargetValue = attributes.Number("to");
}

FillBar& FillBarTween::Bar() {
  auto* bar = Target().Get<FillBar>();
  if (!bar) throw InvalidOperationError(Target().name + " has no bar to fill");
  return *bar;
}

std::shared_ptr<ValueTween> FillBarTween::TriggerTween() {
  FillBar* bar = &Bar();
  // A ratio is a single number, so it travels in the x of a Vec2.
  return std::make_shared<ValueTween>(
      TweenValue{[bar] { return Vec2{bar->FillBarRatio()}; },
                 [bar](Vec2 value) { bar->SetFillRatio(value.x); }, bar->GetObject()},
      Vec2{TargetValue}, TweenSettings.Duration);
}

void ContinuousFillBarTween::OnCreated() {
  // Emptied before the base class runs, so that a tween started there would begin at 0.
  Bar().SetFillRatio(0);
  TweenManager::OnCreated();
}
