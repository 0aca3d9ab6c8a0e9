/*
 * Checks the generator's bounds, evenness and repeatability, then the weighted choice and the
 * binary search. The generator is tested with fixed seeds, so its statistical checks come out the
 * same on each run. The vector and weight tests use a scripted source instead, where the expected
 * result can be worked out by hand.
 */
#include "toolkit/random.h"

#include <gtest/gtest.h>

#include <array>
#include <limits>

#include "base/error.h"
#include "toolkit/testing/scripted_random.h"
#include "toolkit/weighted_random.h"

TEST(RandomProvider, StaysInItsBoundsAndReachesThem) {
  RandomProvider random(7);
  std::array<int, 3> counts = {};
  // The results -1, 0 and 1 become the places 0 to 2; `at` throws for anything beyond them.
  for (int i = 0; i < 30'000; ++i) ++counts.at(random.Range(-1, 2) + 1);
  // The standard deviation is about 82, so 400 leaves nearly five of them.
  for (const int count : counts) EXPECT_NEAR(count, 10'000, 400);

  float lowest = 1;
  float highest = 0;
  for (int i = 0; i < 100'000; ++i) {
    const float value = random.Value();
    lowest = std::min(lowest, value);
    highest = std::max(highest, value);
    const float between = random.Range(0.1f, 0.3f);
    ASSERT_TRUE(between >= 0.1f && between <= 0.3f);
  }
  EXPECT_TRUE(lowest >= 0 && lowest < 0.001f);
  EXPECT_TRUE(highest <= 1 && highest > 0.999f);

  EXPECT_EQ(random.Range(4, 4), 4);
  constexpr int kMin = std::numeric_limits<int>::min();
  constexpr int kMax = std::numeric_limits<int>::max();
  // The widest span there is: its size fits an unsigned 32-bit number but not an int.
  EXPECT_LT(random.Range(kMin, kMax), kMax);
}

TEST(RandomProvider, RepeatsItselfFromTheSameSeed) {
  RandomProvider first(42);
  RandomProvider second(42);
  RandomProvider other(43);
  int same = 0;
  for (int i = 0; i < 100; ++i) {
    const int number = first.Range(0, 1000);
    EXPECT_EQ(number, second.Range(0, 1000));
    same += number == other.Range(0, 1000);
  }
  // Unrelated sequences would agree about 0.1 times in 100 draws from 1000 numbers.
  EXPECT_LT(same, 5);
}

TEST(RandomProvider, DrawsAVectorPartByPart) {
  ScriptedRandom random{1, 20, 300};
  EXPECT_EQ(random.Range(Vec3{0, 10, 100}, Vec3{5, 50, 500}), (Vec3{1, 20, 300}));
}

TEST(WeightedRandom, GivesEachElementItsShare) {
  const struct {
    std::vector<float> weights;
    double value;
    int index;
  } cases[] = {{{1, 0, 3}, 0.2, 0}, {{1, 0, 3}, 0.5, 2}, {{1, 0, 3}, 1, 2},
               {{0, 5}, 0, 0},      {{0}, 0.7, 0},       {{-3}, 0.5, 0}};
  // With weights 1, 0, 3 the sum is 4: 0.2 lands at 0.8, within the first share, and 0.5 at 2,
  // within the third.
  for (const auto& [weights, value, index] : cases) {
    ScriptedRandom random{value};
    EXPECT_EQ(WeightedRandomIndex(weights, random), index);
    EXPECT_EQ(random.draws.size(), 1u);
  }
  struct Drop {
    int id;
    float chance;
  };
  const std::vector<Drop> drops = {{10, 1}, {20, 1}};
  ScriptedRandom random{0.75, 0.5};
  EXPECT_EQ(WeightedRandom(drops, &Drop::chance, random).id, 20);
  EXPECT_THROW(WeightedRandom(std::vector<Drop>(), &Drop::chance, random), ArgumentError);
}

TEST(WeightedRandom, SearchesInHalves) {
  const float entries[] = {0, 1, 3};
  // A missing value gives the complement of the place where it would go in: 2.5 belongs at 2, and
  // ~2 is -3.
  EXPECT_EQ(BinarySearch(entries, 2.5f), -3);
  EXPECT_EQ(BinarySearch(entries, 1), 1);
  EXPECT_EQ(BinarySearch(entries, -1), -1);
  EXPECT_EQ(BinarySearch({}, 1), -1);
}
