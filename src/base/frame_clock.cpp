#include "base/frame_clock.h"

#include <algorithm>

void FrameClock::Advance(double passed) {
  realDeltaTime_ = passed;
  realTime_ += passed;
  deltaTime_ = isPaused ? 0 : std::min(passed, kLongestFrame) * timeScale;
  time_ += deltaTime_;
  ++frame_;
}
