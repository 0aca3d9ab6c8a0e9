#include "ui/view/widgets/continuous_fill_bar_tween.h"

#include "base/error.h"
#include "platform/engine/scene/templates.h"
#include "ui/view/widgets/fill_bars.h"

static ContinuousFillBarUI& BarIn(Object& object) {
  auto* bar = object.Get<ContinuousFillBarUI>();
  if (!bar) throw InvalidOperationError(object.name + " has no bar to fill");
  return *bar;
}

void ContinuousFillBarTween::Read(const Attributes& attributes) {
  TweenManager::Read(attributes);
  TargetValue = attributes.Number("to");
}

void ContinuousFillBarTween::OnCreated() {
  BarIn(Target()).UpdateSlider(0);
  TweenManager::OnCreated();
}

std::shared_ptr<ValueTween> ContinuousFillBarTween::TriggerTween() {
  ContinuousFillBarUI* bar = &BarIn(Target());
  return std::make_shared<ValueTween>(
      TweenValue{[bar] { return Vec2{bar->CurrentValue()}; },
                 [bar](Vec2 value) { bar->UpdateSlider(value.x); }, bar->GetObject()},
      Vec2{TargetValue}, TweenSettings.Duration);
}
