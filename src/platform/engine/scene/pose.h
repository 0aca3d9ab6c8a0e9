#pragma once

#include "base/geometry.h"

// Where something stands: its place, how large, and how far turned (degrees, clockwise).
struct Pose {
  Vec2 at = {};
  Vec2 scale = {1, 1};
  float angle = 0;

  Vec2 Apply(Vec2 local) const;    // a point of the inner space, seen from outside
  Vec2 Inverse(Vec2 outer) const;  // a scale of zero gives a point far away
  Pose operator*(const Pose& inner) const;
  bool operator==(const Pose&) const = default;
};
