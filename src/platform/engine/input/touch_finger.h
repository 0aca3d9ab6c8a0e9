#pragma once

#include "platform/engine/input/touch.h"

enum class FingerPhase { Began, Moved, Still, Ended };

// A finger in this frame. It is pressed in one frame (Began) and released in a later one (Ended).
struct Finger : Touch {
  FingerPhase phase = {};
  bool isEcho = false;  // of taps that were meant for what lay there before: it may only drag

  bool IsDown() const { return phase != FingerPhase::Ended; }
};
