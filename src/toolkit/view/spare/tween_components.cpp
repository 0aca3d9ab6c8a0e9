/*
 * Gives each kind of tween its goal from the attributes and pairs that goal with the property it
 * changes. Reading goes through the base class first, which takes the settings common to all; the
 * tween itself is built when it is triggered, from the goal and duration of that moment.
 */
#include "toolkit/view/spare/tween_components.h"

#include "platform/engine/scene/templates.h"

void FadeTween::Read(const Attributes& attributes) {
  TweenManager::Read(attributes);
  FadeEndValue = attributes.Number("to");
}

std::shared_ptr<ValueTween> FadeTween::TriggerTween() {
  // Values travel as pairs, even a single number such as the opacity.
  return std::make_shared<ValueTween>(OpacityOf(Target()), Vec2{FadeEndValue},
                                      TweenSettings.Duration);
}

void MoveTween::Read(const Attributes& attributes) {
  TweenManager::Read(attributes);
  TargetDestination = attributes.Pair("to");
  // Without the flag the goal is a place within the parent.
  localMove = !attributes.Flag("world");
}

std::shared_ptr<ValueTween> MoveTween::TriggerTween() {
  return std::make_shared<ValueTween>(localMove ? PlaceOf(Target()) : WorldPlaceOf(Target()),
                                      TargetDestination, TweenSettings.Duration);
}

void RectMoveTween::Read(const Attributes& attributes) {
  TweenManager::Read(attributes);
  TargetAnchoredDestination = attributes.Pair("to");
}

std::shared_ptr<ValueTween> RectMoveTween::TriggerTween() {
  return std::make_shared<ValueTween>(PlaceOf(Target()), TargetAnchoredDestination,
                                      TweenSettings.Duration);
}

void ScaleTween::Read(const Attributes& attributes) {
  TweenManager::Read(attributes);
  ScaleTarget = attributes.Pair("to");
}

std::shared_ptr<ValueTween> ScaleTween::TriggerTween() {
  return std::make_shared<ValueTween>(ScaleOf(Target()), ScaleTarget, TweenSettings.Duration);
}

void RectSizeDeltaTween::Read(const Attributes& attributes) {
  TweenManager::Read(attributes);
  TargetScale = attributes.Pair("to");
}

std::shared_ptr<ValueTween> RectSizeDeltaTween::TriggerTween() {
  // The goal is a size, not a factor, in spite of its name.
  return std::make_shared<ValueTween>(SizeOf(Target()), TargetScale, TweenSettings.Duration);
}

void RotateTween::Read(const Attributes& attributes) {
  TweenManager::Read(attributes);
  RotatingTarget = attributes.Number("to");
  localRotate = !attributes.Flag("world");
  const std::string_view mode = attributes.Text("turns");
  // A missing or unknown word means the full path.
  rotateMode = mode == "shortest" ? RotateMode::Shortest
               : mode == "add"    ? RotateMode::Add
                                  : RotateMode::FullPath;
}

std::shared_ptr<ValueTween> RotateTween::TriggerTween() {
  Object* target = &Target();
  TweenValue angle = AngleOf(*target);
  // Replaced before the value is moved into the tween below.
  if (!localRotate) {
    angle.read = [target] { return Vec2{target->World().angle}; };
    // Only the object's own angle can be set, so the missing turn is added to it: with an own
    // angle of 10 that reads 40 in the world, a value of 90 adds 50 and gives 60.
    angle.write = [target](Vec2 value) { target->angle += value.x - target->World().angle; };
  }
  auto tween =
      std::make_shared<ValueTween>(std::move(angle), Vec2{RotatingTarget}, TweenSettings.Duration);
  tween->isShortestTurn = rotateMode == RotateMode::Shortest;
  // The goal then counts as a turn to add, not as an angle to reach. For the full path both marks
  // stay false.
  tween->isRelative = rotateMode == RotateMode::Add;
  return tween;
}
