/*
 * Turns a point of the world into a place on the screen at each late update, and moves the object
 * there or parks it. SetPivot comes first: it stores the point and switches the updates on, and an
 * update that finds no pivot switches them off.
 */
#include "ui/view/spare/world_space_anchor.h"

#include <utility>

#include "base/log.h"
#include "base/scope.h"
#include "platform/engine/scene/camera.h"
#include "platform/engine/scene/stage.h"
#include "toolkit/view/rects.h"

void WorldSpaceAnchor::SetPivot(Ref<Object> pivot) {
  if (!pivot) {
    LogWarning("{} has no pivot, destroying ", GetObject().name);
    return RemovePivot();
  }
  pivot_ = std::move(pivot);
  // The offset goes into the stored point, so for a static pivot a later change of it shows only
  // when the point is taken again.
  staticPoint_ = PivotPoint();
  SetUpdating(true);
}

void WorldSpaceAnchor::SetDynamicPivot(bool isDynamic) {
  if (pivot_) staticPoint_ = PivotPoint();
  isDynamic_ = isDynamic;
}

void WorldSpaceAnchor::OnEnabled() {
  if (pivot_) LateUpdate();
}

void WorldSpaceAnchor::LateUpdate() {
  constexpr Vec2 kParked = {-1000, -1000};
  if (!pivot_) {
    SetUpdating(false);
    return LogError("{} has no pivot!", GetObject().name);
  }
  Object& object = GetObject();
  const Vec2 place =
      Service<WorldSight>().View().ToScreen(isDynamic_ ? PivotPoint() : staticPoint_);
  const bool isOut = IsOutOfBounds(place);
  object.at = isOut ? kParked : object.Parent()->World().Inverse(place);
  // Raised only when the state flips. It starts as false, so a first update in sight tells
  // nothing.
  if (std::exchange(wasOutOfBounds_, isOut) != isOut) OnOutOfScreenBounds.Raise(isOut);
}

Vec3 WorldSpaceAnchor::PivotPoint() const {
  const Vec3 point = GroundPlace(*pivot_);
  return {point.x + offset.x, point.y + offset.y, point.z + offset.z};
}

bool WorldSpaceAnchor::IsOutOfBounds(Vec2 place) const {
  const Object& object = GetObject();
  const Rect seen = GetStage().Seen();
  // It is out only when the whole of it is past an edge: with a right extent of 50, x = -49 is
  // still in sight and x = -51 is not.
  const bool isAboveOrBelow = place.y + GetBottomExtent(object) < seen.Top() ||
                              place.y - GetTopExtent(object) > seen.Bottom();
  const bool isBeside =
      place.x + GetRightExtent(object) < 0 || place.x - GetLeftExtent(object) > kScreenSize.x;
  return (verticalCull && isAboveOrBelow) || (horizontalCull && isBeside);
}
