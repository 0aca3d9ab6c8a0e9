/*
 * Reads the goal of a scroll from attributes and turns it into a tween between the area's present
 * normalized position and that goal.
 */
#include "toolkit/view/spare/scroll_rect_tween.h"

#include "base/error.h"
#include "platform/engine/input/scroll_area.h"
#include "platform/engine/scene/templates.h"

void ScrollRectTween::Read(const Attributes& attributes) {
  TweenManager::Read(attributes);
  TargetNormalizedPosition = attributes.Pair("to");
}

std::shared_ptr<ValueTween> ScrollRectTween::TriggerTween() {
  ScrollArea* area = Target().Get<ScrollArea>();
  // Checked before the tween is built, because its reader and writer use the area without asking
  // again.
  if (!area) throw InvalidOperationError(Target().name + " is no scroll area");
  return std::make_shared<ValueTween>(
      TweenValue{[area] { return area->NormalizedPosition(); },
                 [area](Vec2 position) { area->SetNormalizedPosition(position); }, Target()},
      TargetNormalizedPosition, TweenSettings.Duration);
}
