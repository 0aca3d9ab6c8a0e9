#include "platform/engine/scene/pose.h"

#include <cmath>
#include <numbers>

namespace {

Vec2 Turn(Vec2 v, float degrees) {
  if (degrees == 0) return v;
  const float radians = degrees * std::numbers::pi_v<float> / 180;
  const float sine = std::sin(radians);
  const float cosine = std::cos(radians);
  return {v.x * cosine - v.y * sine, v.x * sine + v.y * cosine};
}

float Divide(float value, float by) { return by == 0 ? 1e9f : value / by; }

}  // namespace

Vec2 Pose::Apply(Vec2 local) const { return at + Turn(local * scale, angle); }

Vec2 Pose::Inverse(Vec2 outer) const {
  const Vec2 turned = Turn(outer - at, -angle);
  return {Divide(turned.x, scale.x), Divide(turned.y, scale.y)};
}

Pose Pose::operator*(const Pose& inner) const {
  const bool mirrored = scale.x * scale.y < 0;
  return {Apply(inner.at), scale * inner.scale, angle + (mirrored ? -inner.angle : inner.angle)};
}
