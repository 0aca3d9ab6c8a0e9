/*
 * Moves a value along a Hermite curve, a step per frame, and raises OnValueChanged when it has
 * noticeably moved.
 */
#include "app/view/interpolation_utils.h"

#include <cmath>

#include "toolkit/small_math.h"

void InterpolationUtils::StartInterpolation() {
  if (!IsRunning()) routine_.Start(Run());
}

float InterpolationUtils::InterpolateValues(float start, float end, float t) {
  return Hermite(start, end, t);
}

Routine InterpolationUtils::Run() {
  for (float step = 0; step < 1;) {
    Show(step);
    const float passed = static_cast<float>(clock_.DeltaTime());
    // With a duration of 0.5, a frame of 0.1 seconds adds 0.2; without a positive duration one
    // step completes the run.
    step += setup_.duration > 0 ? passed / setup_.duration : 1;
    co_await NextFrame();
  }
  // The loop ends before it shows 1.
  Show(1);
  co_await NextFrame();
}

void InterpolationUtils::Show(float step) {
  constexpr float kTolerance = 1e-5f;
  const float value = InterpolateValues(setup_.startValue, setup_.endValue, step);
  if (std::abs(value - value_) < kTolerance) return;
  value_ = value;
  OnValueChanged.Raise(value);
}
