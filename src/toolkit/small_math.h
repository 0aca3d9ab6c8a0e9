#pragma once

#include <functional>
#include <type_traits>

#include "base/geometry.h"

// An angle in degrees from -540 up, brought between -180 (included) and 180.
float WrapAngle180(float angle);

// Where a value lies between a and b: 0 at a, 1 at b. 0 when both are the same.
double InverseLerp(double a, double b, double value);  // kept between 0 and 1
float InverseLerpUnclamped(float a, float b, float value);

// Ways from start to end that begin and end gently, or only begin so.
float Hermite(float start, float end, float value);
Vec3 Hermite(const Vec3& start, const Vec3& end, float value);
Vec2 Coserp(Vec2 start, Vec2 end, float value);

// Bonuses add up, and 1 means "no bonus": x1.5 and x1.5 make x3, x2 and x1 stay x2.
constexpr float SumMultipliers(float a, float b) { return a == 1 ? b : b == 1 ? a : a + b; }
constexpr float SumMultipliers(float a, float b, float c) {
  return SumMultipliers(a, SumMultipliers(b, c));
}
template <class Items, class Selector = std::identity>
  requires(!std::is_arithmetic_v<Items>)
float SumMultipliers(const Items& items, Selector selector = {}) {
  float sum = 1;
  for (const auto& item : items) sum = SumMultipliers(sum, std::invoke(selector, item));
  return sum;
}

// Whole multiples around a number. Only 0 itself becomes 0 when rounded up or to the nearest:
// whatever is smaller than `multiple` becomes `multiple`. By a multiple of 0 nothing is rounded.
int CeilToNearestMultiple(int number, int multiple);
int FloorToNearestMultiple(int number, int multiple);
int ToNearestMultiple(int number, int multiple);  // halves go up
int CeilToMultipleOf5(float number);
inline int CeilToMultipleOf5(int number) { return CeilToNearestMultiple(number, 5); }

// The first decimal digits, without the sign: of 12345 and 2 it is 12, of 12 and 5 also.
int GetFirstDigits(int number, int digits);

constexpr bool IsPowerOfTwo(int value) {  // 0 counts as one
  const auto bits = static_cast<unsigned>(value);
  return (bits & (bits - 1)) == 0;
}
