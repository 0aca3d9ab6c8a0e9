/*
 * Moves both clocks on by one frame; at timeScale 2, 0.5 game seconds add 1, and a pause adds 0.
 */
#include "base/frame_clock.h"

void FrameClock::Advance(double realSeconds, double gameSeconds) {
  realDeltaTime_ = realSeconds;
  realTime_ += realSeconds;
  deltaTime_ = isPaused ? 0 : gameSeconds * timeScale;
  time_ += deltaTime_;
  ++frame_;
}
