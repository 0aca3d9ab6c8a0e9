#pragma once

#include "base/coroutine_runner.h"
#include "base/event.h"

// Moves one number gently from a start to an end.
class InterpolationUtils {
 public:
  InterpolationUtils(ICoroutineRunner& runner, const FrameClock& clock)
      : clock_(clock), routine_(runner) {}

  Event<float> OnValueChanged;

  float InterpolatedValue() const { return value_; }
  bool IsRunning() const { return routine_.IsRunning(); }

  // A run under way follows the change.
  void UpdateInterpolationValues(float start, float end, float duration) {
    setup_ = {start, end, duration};
  }
  void UpdateEnd(float end) { setup_.endValue = end; }
  void StartInterpolation();  // nothing when it runs already
  void StopInterpolation() { routine_.Stop(); }

  static float InterpolateValues(float start, float end, float t);

 private:
  struct InterpolationSetup {
    float startValue = 0;
    float endValue = 0;
    float duration = 0;
  };

  Routine Run();
  void Show(float step);

  const FrameClock& clock_;
  InterpolationSetup setup_;
  float value_ = 0;
  UniqueCoroutine routine_;
};
