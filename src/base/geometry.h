/*
 * Provides small value types for places, sizes and colours, with arithmetic that works component
 * by component. Members start at zero, and the operators return new values, apart from += and -=,
 * which change their left side. Nearly everything is constexpr, so layouts can be computed while
 * compiling.
 */
#pragma once

// Places and sizes. On the screen x grows to the right and y downwards, in pixels of a screen of
// 1080 x 1920.
struct Vec2 {
  float x = {};
  float y = {};

  // Compares the floats exactly, so two results that differ by rounding are not equal.
  bool operator==(const Vec2&) const = default;
};

constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
// Multiplies x with x and y with y, as for scaling by a different factor on each axis; it is not a
// dot product: (2, 3) * (4, 5) is (8, 15).
constexpr Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
constexpr Vec2 operator*(Vec2 a, float factor) { return {a.x * factor, a.y * factor}; }
constexpr Vec2 operator/(Vec2 a, Vec2 b) { return {a.x / b.x, a.y / b.y}; }
constexpr Vec2 operator/(Vec2 a, float divisor) { return {a.x / divisor, a.y / divisor}; }
constexpr Vec2 operator-(Vec2 a) { return {-a.x, -a.y}; }
constexpr Vec2& operator+=(Vec2& a, Vec2 b) { return a = a + b; }
constexpr Vec2& operator-=(Vec2& a, Vec2 b) { return a = a - b; }
float Length(Vec2 a);

struct Vec2Int {
  int x = {};
  int y = {};

  bool operator==(const Vec2Int&) const = default;
};

struct Vec3 {
  float x = {};
  float y = {};
  float z = {};

  bool operator==(const Vec3&) const = default;
};

struct Vec4 {
  float x = {};
  float y = {};
  float z = {};
  float w = {};

  bool operator==(const Vec4&) const = default;
};

// Components from 0 to 1.
struct Color {
  float r = {};
  float g = {};
  float b = {};
  float a = {};

  bool operator==(const Color&) const = default;
};

inline constexpr Color kWhite{1, 1, 1, 1};

// An upright rectangle: its top left corner and its size.
struct Rect {
  float x = {};
  float y = {};
  float width = {};
  float height = {};

  constexpr float Left() const { return x; }
  constexpr float Top() const { return y; }
  constexpr float Right() const { return x + width; }
  constexpr float Bottom() const { return y + height; }
  constexpr Vec2 Corner() const { return {x, y}; }
  constexpr Vec2 Size() const { return {width, height}; }
  constexpr Vec2 Center() const { return {x + width / 2, y + height / 2}; }
  constexpr bool Contains(Vec2 p) const {
    // The left and top edges belong to the rectangle, the right and bottom ones do not. With x 0
    // and width 10, 0 is inside and 10 is not, so a point on the edge between two neighbours lies
    // in one of them.
    return p.x >= x && p.y >= y && p.x < Right() && p.y < Bottom();
  }
  constexpr bool Overlaps(const Rect& other) const {
    // The comparisons are strict, so rectangles that share just an edge do not overlap.
    return x < other.Right() && other.x < Right() && y < other.Bottom() && other.y < Bottom();
  }

  bool operator==(const Rect&) const = default;
};

Rect Intersection(const Rect& a, const Rect& b);  // empty (zero size) when they do not meet
// The factor t is not limited to 0 to 1: from 10 to 20, 0.25 gives 12.5 and 1.5 gives 25.
constexpr float Lerp(float from, float to, float t) { return from + (to - from) * t; }
constexpr Vec2 Lerp(Vec2 from, Vec2 to, float t) { return from + (to - from) * t; }
