/*
 * Tables of inputs and expected results for the small maths functions, with the edges next to the
 * plain cases. Most comparisons are exact, because the chosen numbers come out exact in binary;
 * the others allow for rounding. In the loops the input is streamed into the message, so a failure
 * names its row.
 */
#include "toolkit/small_math.h"

#include <gtest/gtest.h>

#include <vector>

TEST(SmallMath, WrapsAngles) {
  const struct {
    float angle, wrapped;
  } cases[] = {{0, 0}, {190, -170}, {-190, 170}, {180, -180}, {-180, -180}, {725, 5}, {-600, -240}};
  for (const auto& [angle, wrapped] : cases) EXPECT_EQ(WrapAngle180(angle), wrapped) << angle;
}

TEST(SmallMath, AddsMultipliers) {
  EXPECT_EQ(SumMultipliers(1.5f, 1.5f), 3);
  EXPECT_EQ(SumMultipliers(1, 2), 2);
  EXPECT_EQ(SumMultipliers(2, 1), 2);
  // The last two are added first: 0.5 + 2 = 2.5, then 0.5 more. From left to right, as in the next
  // line, 0.5 + 0.5 = 1 counts as no bonus and 2 is left.
  EXPECT_EQ(SumMultipliers(0.5f, 0.5f, 2), 3);
  EXPECT_EQ(SumMultipliers(std::vector<float>{0.5f, 0.5f, 2}), 2);  // a sum of 1 is no bonus again
  EXPECT_EQ(SumMultipliers(std::vector<float>{}), 1);

  struct Booster {
    float strength;
  };
  EXPECT_FLOAT_EQ(SumMultipliers(std::vector<Booster>{{1.2f}, {1}, {1.3f}}, &Booster::strength),
                  2.5f);
}

TEST(SmallMath, RoundsToMultiples) {
  // In the last row 2147483650 would be the next multiple of 10, which no int holds, so `up` and
  // `nearest` stop at INT32_MAX.
  const struct {
    int number, multiple, up, down, nearest;
  } cases[] = {{0, 5, 0, 0, 0},     {1, 5, 5, 0, 5},
               {3, 5, 5, 0, 5},     {7, 5, 10, 5, 5},
               {8, 5, 10, 5, 10},   {12, 5, 15, 10, 10},
               {15, 5, 15, 15, 15}, {-3, 5, 5, 0, 5},
               {7, 0, 7, 7, 7},     {INT32_MAX, 10, INT32_MAX, 2147483640, INT32_MAX}};
  for (const auto& [number, multiple, up, down, nearest] : cases) {
    EXPECT_EQ(CeilToNearestMultiple(number, multiple), up) << number;
    EXPECT_EQ(FloorToNearestMultiple(number, multiple), down) << number;
    EXPECT_EQ(ToNearestMultiple(number, multiple), nearest) << number;
  }
  EXPECT_EQ(CeilToMultipleOf5(10.2f), 15);
  EXPECT_EQ(CeilToMultipleOf5(-0.5f), 0);
  // Rounded up to -7 and clamped to -1, which is smaller than 5 and therefore becomes 5.
  EXPECT_EQ(CeilToMultipleOf5(-7.5f), 5);
  EXPECT_EQ(CeilToMultipleOf5(20'000'001), 20'000'005);  // no float is that exact
}

TEST(SmallMath, TakesFirstDigits) {
  // INT32_MIN has ten digits and keeps them all, but without its sign it is one too large for an
  // int and is clamped.
  const struct {
    int number, digits, first;
  } cases[] = {{0, 3, 0},         {12345, 2, 12}, {12, 5, 12},   {804000, 3, 804},
               {-804000, 3, 804}, {1000, 3, 100}, {12345, 0, 0}, {INT32_MIN, 10, INT32_MAX}};
  for (const auto& [number, digits, first] : cases) {
    EXPECT_EQ(GetFirstDigits(number, digits), first) << number;
  }
}

TEST(SmallMath, Interpolates) {
  EXPECT_EQ(InverseLerp(10, 20, 15), 0.5);
  EXPECT_EQ(InverseLerp(10, 20, 25), 1);
  EXPECT_EQ(InverseLerp(10, 10, 15), 0);
  EXPECT_EQ(InverseLerpUnclamped(10, 20, 25), 1.5f);
  EXPECT_EQ(Hermite(0, 10, 0.5f), 5);
  EXPECT_FLOAT_EQ(Hermite(0, 10, 0.25f), 1.5625f);
  EXPECT_EQ(Hermite(Vec3{0, 0, 4}, Vec3{2, 4, 0}, 0.5f), (Vec3{1, 2, 2}));
  // Two thirds of the way is an angle of 60 degrees: 1 - cos 60° = 0.5, half of 10.
  EXPECT_NEAR(Coserp({0, 0}, {10, 20}, 2.0f / 3).x, 5, 1e-5);
  // Past 1 the cosine turns negative and the step exceeds 1, so the clamp holds the result at the
  // end point.
  EXPECT_EQ(Coserp({0, 0}, {10, 20}, 1.5f), (Vec2{10, 20}));
  EXPECT_TRUE(IsPowerOfTwo(0) && IsPowerOfTwo(64) && !IsPowerOfTwo(6));
}
