#pragma once

#include <algorithm>

#include "platform/engine/scene/object.h"
#include "platform/engine/scene/stage.h"

// Beside the edge of the screen only the tip of a balloon stays where it was, and its body moves.
inline void KeepBalloonOnScreen(const Object& balloon, Object& body) {
  constexpr float kMargin = 12;
  const float half = body.size.x * body.scale.x / 2 + kMargin;
  const float tip = balloon.WorldCenter().x;
  body.at.x = std::max(half, std::min(tip, kScreenSize.x - half)) - tip;
}
