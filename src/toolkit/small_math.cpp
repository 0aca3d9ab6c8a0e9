/*
 * Rounds, interpolates and wraps numbers for callers that pass values from the whole range of
 * their types. The three ways of rounding integers calculate in 64 bits and come back through
 * FitInt, so a result beyond int stops at its limit. The gentle curves first turn the value into a
 * step between 0 and 1 and leave the rest to Lerp.
 */
#include "toolkit/small_math.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>
#include <numbers>

namespace {

// 3v² - 2v³, flat at both ends: 0.25 gives 0.0625 * 2.5 = 0.15625.
float HermiteStep(float value) { return std::clamp(value * value * (3 - 2 * value), 0.0f, 1.0f); }

int FitInt(int64_t number) {
  return static_cast<int>(std::clamp<int64_t>(number, std::numeric_limits<int>::min(),
                                              std::numeric_limits<int>::max()));
}

// `reach` is added before the division cuts off the remainder and so decides where rounding up
// begins. With 7 and 5, a reach of 4 gives 11 / 5 * 5 = 10, and a reach of 2 gives 9 / 5 * 5 = 5.
int RoundUp(int number, int multiple, int64_t reach) {
  if (number == 0 || multiple == 0) return number;
  if (number < multiple) return multiple;
  return FitInt((number + reach) / multiple * multiple);
}

}  // namespace

// fmod keeps the sign of its first argument, so the extra 360 keeps that at 0 or above from -540
// on: -190 becomes 350, then 170.
float WrapAngle180(float angle) { return std::fmod(angle + 180 + 360, 360.0f) - 180; }

double InverseLerp(double a, double b, double value) {
  return a == b ? 0 : std::clamp((value - a) / (b - a), 0.0, 1.0);
}

float InverseLerpUnclamped(float a, float b, float value) {
  return a == b ? 0 : (value - a) / (b - a);
}

float Hermite(float start, float end, float value) { return Lerp(start, end, HermiteStep(value)); }

Vec3 Hermite(const Vec3& start, const Vec3& end, float value) {
  return {Hermite(start.x, end.x, value), Hermite(start.y, end.y, value),
          Hermite(start.z, end.z, value)};
}

Vec2 Coserp(Vec2 start, Vec2 end, float value) {
  const float step = 1 - std::cos(value * std::numbers::pi_v<float> / 2);
  return Lerp(start, end, std::clamp(step, 0.0f, 1.0f));
}

int CeilToNearestMultiple(int number, int multiple) {
  return RoundUp(number, multiple, int64_t{multiple} - 1);
}

int ToNearestMultiple(int number, int multiple) { return RoundUp(number, multiple, multiple / 2); }

int FloorToNearestMultiple(int number, int multiple) {
  if (multiple == 0) return number;
  return number < multiple ? 0 : FitInt(int64_t{number} / multiple * multiple);
}

int CeilToMultipleOf5(float number) {
  const double whole = std::ceil(number);
  // Clamped before the cast, as a double outside int has no defined conversion. -1 can stand for
  // all lower numbers because they round to 5 as well.
  return CeilToNearestMultiple(static_cast<int>(std::clamp(whole, -1.0, 2'147'483'640.0)), 5);
}

int GetFirstDigits(int number, int digits) {
  // Widened first: the absolute value of the smallest int does not fit into an int.
  int64_t rest = std::abs(int64_t{number});
  int count = 0;
  for (int64_t left = rest; left > 0; left /= 10) ++count;
  // Drops digits from the right until `digits` are left: 12345 has five, so for 2 it is divided
  // three times, down to 12.
  for (; count > digits && rest > 0; --count) rest /= 10;
  return FitInt(rest);
}
