/*
 * Builds the tween that fills a bar to the amount read from the element, carrying that single
 * number in the x of a Vec2.
 */
#include "toolkit/view/fill_bar_tween.h"

#include "base/error.h"
#include "platform/engine/scene/templates.h"

void CompetitionTrackFillBarTween::Read(const Attributes& attributes) {
  TweenManager::Read(attributes);
  TargetValue = attributes.Number("to");
}

std::shared_ptr<ValueTween> CompetitionTrackFillBarTween::TriggerTween() {
  IFillBar* bar = Target().Get<IFillBar>();
  if (!bar) throw InvalidOperationError(Target().name + " has no bar to fill");
  // Both functions keep a bare pointer, so they may run only while the bar lives.
  return std::make_shared<ValueTween>(
      TweenValue{[bar] { return Vec2{bar->FillAmount()}; },
                 [bar](Vec2 value) { bar->SetFillAmount(value.x); }, Target()},
      Vec2{TargetValue}, TweenSettings.Duration);
}
