/*
 * Checks OrderedMap against a plain vector that does the same by linear search, then the promises
 * callers build on: values keep their address, copies are independent, and order counts in
 * equality. The last test does the same for OrderedSet, which is built on the map.
 */
#include "base/ordered_map.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <random>

#include "base/ordered_set.h"

TEST(OrderedMap, BehavesLikeAListThatIsSearched) {
  OrderedMap<int, int> map;
  std::vector<std::pair<int, int>> list;
  // A fixed seed, so a failure comes back at the same step.
  std::mt19937 random(1);
  for (int step = 0; step < 20000; ++step) {
    // Only 40 keys, so adding and removing often hit a key that is there; multiples of 1000 also
    // try the mixing in HashOf.
    const int key = static_cast<int>(random() % 40) * 1000;
    const auto found = std::ranges::find(list, key, &std::pair<int, int>::first);
    ASSERT_EQ(map.Contains(key), found != list.end());
    if (random() % 2) {
      ASSERT_EQ(map.Add(key, step), found == list.end());
      if (found == list.end()) list.emplace_back(key, step);
    } else {
      ASSERT_EQ(map.Remove(key), found != list.end());
      if (found != list.end()) list.erase(found);
    }
    ASSERT_TRUE(std::ranges::equal(map, list, [](const auto& a, const auto& b) {
      return a.first == b.first && a.second == b.second;
    }));
  }
}

TEST(OrderedMap, ValuesStayWhereTheyAre) {
  OrderedMap<std::string, std::string> map = {{"first", "1"}};
  std::string& first = map["first"];
  // With 101 entries the buckets are built at the ninth and again at the 33rd, while the reference
  // must stay good.
  for (int i = 0; i < 100; ++i) map[std::to_string(i)] = "x";
  map.Remove("50");
  const auto moved = std::move(map);
  EXPECT_EQ(moved.Find("first"), &first);
  EXPECT_EQ(moved.At("first"), "1");
  EXPECT_THROW(moved.At("50"), std::out_of_range);

  auto copy = moved;
  EXPECT_EQ(copy, moved);
  copy["first"] = "2";
  EXPECT_NE(copy, moved);
}

TEST(OrderedMap, OrderCountsInEquality) {
  using Map = OrderedMap<int, int>;
  EXPECT_EQ((Map{{1, 10}, {2, 20}}), (Map{{1, 10}, {2, 20}}));
  EXPECT_NE((Map{{1, 10}, {2, 20}}), (Map{{2, 20}, {1, 10}}));
  EXPECT_NE((OrderedSet<int>{1, 2}), (OrderedSet<int>{2, 1}));
}

TEST(OrderedSet, KeepsTheFirstOfEqualElements) {
  // The second "b" is ignored, so the order is b, a; with "c" added and "b" removed, a, c is left.
  OrderedSet<std::string> set = {"b", "a", "b"};
  EXPECT_FALSE(set.Add("a"));
  EXPECT_TRUE(set.Add("c"));
  EXPECT_TRUE(set.Remove("b"));
  EXPECT_THAT(set, testing::ElementsAre("a", "c"));
}
