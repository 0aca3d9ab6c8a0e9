/*
 * Turns taps into clicks and shows the button's state through its object's scale and opacity. The
 * scale is the resting scale times `factor_`, the opacity the resting one but at most `light_`.
 * For both it remembers what it wrote last: another value found on the object was set by somebody
 * else and becomes the new resting value.
 */
#include "platform/engine/input/button.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/engine/input/input.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"

namespace {

constexpr float kPaleOpacity = 0.6f;
constexpr float kPressedFactor = 0.93f;
constexpr float kPressSeconds = 0.06f;
constexpr float kReleaseSeconds = 0.22f;
constexpr float kOvershoot = 0.04f;

}  // namespace

void Button::Click() {
  const long frame = GetStage().Clock().Frame();
  // Two fingers lifted in one frame click once.
  if (std::exchange(clickedIn_, frame) == frame) return;
  if (!sound_.empty()) Service<Input>().OnSound.Raise(sound_);
  OnClick.Raise();
}

void Button::SetInteractable(bool isInteractable) {
  GetObject().isInteractable = isInteractable;
  if (dims_) ShowOpacity(isInteractable ? 1 : kPaleOpacity);
}

void Button::SetPale(bool isPale) {
  paleCount_ += isPale ? 1 : -1;
  if (paleCount_ > 0) SetLight(kPaleOpacity);
  // Brightening starts when the last call has been taken back.
  SetUpdating(paleCount_ == 0);
}

// Many may turn bright at once: not at one stroke.
void Button::Update() {
  constexpr float kSeconds = 0.2f;
  const auto passed = static_cast<float>(GetStage().Clock().RealDeltaTime());
  // The way from 0.6 to 1 takes 0.2 s, so 0.05 s adds 0.1.
  SetLight(std::min(light_ + (1 - kPaleOpacity) * passed / kSeconds, 1.0f));
  if (light_ == 1) SetUpdating(false);
}

void Button::SetLight(float light) {
  light_ = light;
  const float opacity = GetObject().opacity;
  ShowOpacity(opacity == shownOpacity_ ? restOpacity_ : opacity);  // else somebody else has set it
}

void Button::ShowOpacity(float atRest) {
  restOpacity_ = atRest;
  GetObject().opacity = shownOpacity_ = std::min(atRest, light_);
}

void Button::Read(const Attributes& attributes) {
  sound_ = attributes.Text("sound");
  padding_ = attributes.Number("padding");
  dims_ = attributes.Flag("dims");
  costs_ = attributes.Flag("costs");
  isThrough_ = attributes.Flag("through");
  if (dims_ && !IsInteractable()) SetInteractable(false);
}

void Button::OnEnabled() {
  if (costs_) Service<Input>().MarkNew(GetObject());
}

void Button::OnDisabled() {
  isHeld_ = false;
  // Hiding ends the bounce, which could then no longer restore the scale.
  if (factor_ != 1) ShowScale(1);
}

bool Button::OnPress(const Touch&) {
  isHeld_ = true;
  GiveWay(true);
  return true;
}

void Button::OnTap(const Touch&) {
  if (isHeld_) Click();
}

void Button::GiveWay(bool isPressed) {
  // Two bounces would fight over the scale; the new one starts from the factor the old one
  // reached.
  bounce_.Stop();
  bounce_ = StartCoroutine(Bounce(this, isPressed ? kPressedFactor : 1));
}

// Sinks quickly, and swings a little beyond its size when it comes back.
Routine Button::Bounce(Ref<Button> self, float target) {
  const float start = self->factor_;
  const float seconds = target < 1 ? kPressSeconds : kReleaseSeconds;
  // Halfway back from 0.93 it shows 0.965 + 0.04 = 1.005.
  const float overshoot = target < 1 || start == 1 ? 0 : kOvershoot;
  for (float passed = 0; passed < seconds && start != target;) {
    co_await NextFrame();
    passed +=
        static_cast<float>(self->GetStage().Clock().RealDeltaTime());  // also while the game stands
    const float t = std::min(passed / seconds, 1.0f);
    self->ShowScale(Lerp(start, target, t) + overshoot * std::sin(t * 3.14159f));
  }
  self->ShowScale(target);
}

void Button::ShowScale(float factor) {
  Object& object = GetObject();
  if (object.scale != shownScale_) restScale_ = object.scale;  // somebody else has set it
  factor_ = factor;
  shownScale_ = restScale_ * factor;
  object.scale = shownScale_;
}
