#pragma once

#include "base/geometry.h"

class IRandomProvider;
class Object;

// Where the rectangles of scene objects stand, in pixels of the screen. y grows downwards.

// How far the pivot is from the edges: on the screen, or in the object's own pixels.
float GetTopExtent(const Object& rect, bool localPosition = false);
float GetBottomExtent(const Object& rect, bool localPosition = false);
float GetRightExtent(const Object& rect, bool localPosition = false);
float GetLeftExtent(const Object& rect, bool localPosition = false);

struct RectRelativeExtents {
  float Upper = {};
  float Lower = {};
  float Right = {};
  float Left = {};

  bool operator==(const RectRelativeExtents&) const = default;
};

// The opposite sides: how far something may move until its other edge stands where this one was.
RectRelativeExtents GetRelativeExtents(const Object& rect, bool localPosition = false);

Vec2 GetTopLeftWorldCorner(const Object& rect);
Vec2 GetTopRightWorldCorner(const Object& rect);
Vec2 GetBottomLeftWorldCorner(const Object& rect);
Vec2 GetBottomRightWorldCorner(const Object& rect);
Vec2 GetWorldPivot(const Object& rect);

Rect GetWorldRect(const Object& rect);   // as if it were not turned, from its bottom left corner
Rect ToScreenSpace(const Object& rect);  // the same with the pivot taken for its centre

Vec2 GetRandomLocalPosition(const Object& rect, IRandomProvider& random);  // from its corner
Vec2 GetRandomLocalPosition(const Rect& rect, IRandomProvider& random);
// Between its anchors, which are fractions of the parent.
Vec2 GetRandomAnchoredPosition(const Object& rect, IRandomProvider& random);
