/*
 * Measures vectors and cuts rectangles against each other.
 */
#include "base/geometry.h"

#include <cmath>

float Length(Vec2 a) { return std::hypot(a.x, a.y); }

Rect Intersection(const Rect& a, const Rect& b) {
  const float left = std::max(a.Left(), b.Left());
  const float top = std::max(a.Top(), b.Top());
  const float right = std::min(a.Right(), b.Right());
  const float bottom = std::min(a.Bottom(), b.Bottom());
  // Rectangles that merely touch do not meet: a right edge at 10 and a left edge at 10 give zero
  // size.
  if (right <= left || bottom <= top) return {left, top, 0, 0};
  return {left, top, right - left, bottom - top};
}
