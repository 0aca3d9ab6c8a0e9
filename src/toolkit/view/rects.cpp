/*
 * Works out where an object's edges, corners and pivot stand, and draws random points within it.
 * Sizes take only the scale into account, while corners and pivot go through the whole world
 * transform, which makes a difference once an object is turned.
 */
#include "toolkit/view/rects.h"

#include "platform/engine/scene/object.h"
#include "toolkit/random.h"

namespace {

Vec2 WorldSize(const Object& rect) { return rect.Size() * rect.World().scale; }

Vec2 ExtentSize(const Object& rect, bool localPosition) {
  return localPosition ? rect.Size() : WorldSize(rect);
}

// The fraction is of the size: {0, 0} is the upper left corner, {1, 1} the lower right.
Vec2 WorldPoint(const Object& rect, Vec2 fraction) {
  return rect.World().Apply(rect.Size() * fraction);
}

}  // namespace

float GetTopExtent(const Object& rect, bool localPosition) {
  // As y grows downwards, pivot.y is the share above the pivot: 40 high at scale 2 with 0.75 gives
  // 60.
  return ExtentSize(rect, localPosition).y * rect.pivot.y;
}
float GetBottomExtent(const Object& rect, bool localPosition) {
  return ExtentSize(rect, localPosition).y * (1 - rect.pivot.y);
}
float GetRightExtent(const Object& rect, bool localPosition) {
  return ExtentSize(rect, localPosition).x * (1 - rect.pivot.x);
}
float GetLeftExtent(const Object& rect, bool localPosition) {
  return ExtentSize(rect, localPosition).x * rect.pivot.x;
}

RectRelativeExtents GetRelativeExtents(const Object& rect, bool localPosition) {
  // The fields are Upper, Lower, Right, Left in this order, so each gets the extent of the side
  // across from it.
  return {GetBottomExtent(rect, localPosition), GetTopExtent(rect, localPosition),
          GetLeftExtent(rect, localPosition), GetRightExtent(rect, localPosition)};
}

Vec2 GetTopLeftWorldCorner(const Object& rect) { return WorldPoint(rect, {0, 0}); }
Vec2 GetTopRightWorldCorner(const Object& rect) { return WorldPoint(rect, {1, 0}); }
Vec2 GetBottomLeftWorldCorner(const Object& rect) { return WorldPoint(rect, {0, 1}); }
Vec2 GetBottomRightWorldCorner(const Object& rect) { return WorldPoint(rect, {1, 1}); }
Vec2 GetWorldPivot(const Object& rect) { return WorldPoint(rect, rect.pivot); }

Rect GetWorldRect(const Object& rect) {
  const Vec2 size = WorldSize(rect);
  const Vec2 corner = GetBottomLeftWorldCorner(rect);
  return {corner.x, corner.y - size.y, size.x, size.y};
}

Rect ToScreenSpace(const Object& rect) {
  const Vec2 size = WorldSize(rect);
  // For an object that is not turned, this equals GetWorldRect when the pivot is {0.5, 0.5}.
  const Vec2 corner = GetWorldPivot(rect) - size / 2;
  return {corner.x, corner.y, size.x, size.y};
}

Vec2 GetRandomLocalPosition(const Rect& rect, IRandomProvider& random) {
  // x is drawn before y; a scripted random source depends on that order.
  const float x = random.Range(rect.Left(), rect.Right());
  return {x, random.Range(rect.Top(), rect.Bottom())};
}

Vec2 GetRandomLocalPosition(const Object& rect, IRandomProvider& random) {
  const Vec2 size = rect.Size();
  return GetRandomLocalPosition(Rect{0, 0, size.x, size.y}, random);
}

Vec2 GetRandomAnchoredPosition(const Object& rect, IRandomProvider& random) {
  const float x = random.Range(rect.anchorMin.x, rect.anchorMax.x);
  return {x, random.Range(rect.anchorMin.y, rect.anchorMax.y)};
}
