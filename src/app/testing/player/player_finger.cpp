/*
 * Turns taps, drags and waits into engine input and frames. All time passes through Frame, which
 * moves the journey on, adds to the player's clock and runs the callback, and throws GameHasEnded
 * as soon as the journey has stopped.
 */
#include "app/testing/player/player_finger.h"

#include <algorithm>
#include <cmath>

#include "app/testing/player/player_kind.h"
#include "platform/engine/shell/journey.h"

void PlayerFinger::Make(const Gesture& gesture) {
  if (!journey_.IsRunning()) throw GameHasEnded();
  Input& input = journey_.GetEngine().input;
  input.Press(0, gesture.from);
  Frame(kShortFrame);
  if (gesture.to != gesture.from) Drag(gesture);
  input.Release(0, gesture.to);
  Frame(kShortFrame);
}

void PlayerFinger::Drag(const Gesture& gesture) {
  constexpr double kSeconds = 0.3;
  // At least two steps, so that even with very long frames the finger is seen on its way and not
  // only at the end.
  const int steps = std::max(2, static_cast<int>(kSeconds / kind_.longestFrame));
  for (int step = 1; step <= steps; ++step) {
    const float share = static_cast<float>(step) / static_cast<float>(steps);
    journey_.GetEngine().input.Move(0, Lerp(gesture.from, gesture.to, share));
    Frame(kSeconds / steps);
  }
}

void PlayerFinger::Wait(double seconds) {
  // Rounded up, so no frame exceeds the longest: 1 second at 0.4 gives 3 frames of a third. Zero
  // seconds give none.
  const int frames = static_cast<int>(std::ceil(seconds / kind_.longestFrame));
  for (int frame = 0; frame < frames; ++frame) Frame(seconds / frames);
}

void PlayerFinger::Think(double seconds) { Wait(seconds * kind_.slowness); }

void PlayerFinger::Frame(double seconds) {
  if (!journey_.IsRunning()) throw GameHasEnded();
  journey_.Frame(seconds);
  secondsPassed_ += seconds;
  afterFrame_();
  if (!journey_.IsRunning()) throw GameHasEnded();
}
