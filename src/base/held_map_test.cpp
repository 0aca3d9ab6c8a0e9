/*
 * Checks that a hold takes away its own value and no other, and that it can be released during a
 * walk or after the map has died.
 */
#include "base/held_map.h"

#include <gmock/gmock.h>

#include <string>

using testing::ElementsAre;

TEST(HeldMap, AHoldTakesAwayOnlyItsOwnValue) {
  HeldMap<int, std::string> guests;
  int left = 0;
  const auto count = [&left] { ++left; };
  const auto names = [&guests] {
    std::vector<std::string> names;
    guests.ForEach([&](int, const std::string& name) { names.push_back(name); });
    return names;
  };
  auto ann = guests.Put(1, "Ann", count);
  const auto ben = guests.Put(2, "Ben", count);
  auto cat = guests.Put(1, "Cat", count);
  // Cat has replaced Ann under key 1, so this hold finds a foreign value there and neither removes
  // it nor calls count.
  ann = nullptr;
  EXPECT_THAT(names(), ElementsAre("Cat", "Ben"));
  EXPECT_EQ(left, 0);
  cat = nullptr;
  EXPECT_THAT(names(), ElementsAre("Ben"));
  EXPECT_EQ(left, 1);
}

TEST(HeldMap, WhoLeavesDuringAWalkIsLeftOutAndAHoldMayOutliveTheMap) {
  std::shared_ptr<void> second;
  std::shared_ptr<void> first;
  {
    HeldMap<int, int> guests;
    first = guests.Put(1, 10, [] {});
    second = guests.Put(2, 20, [] {});
    int sum = 0;
    guests.ForEach([&](int, int value) {
      // Guest 2 leaves before its turn, so the walk, which goes over a copy, skips it and the sum
      // stays 10.
      second = nullptr;
      sum += value;
    });
    EXPECT_EQ(sum, 10);
  }
  // The map is gone, so the hold's reference to it is empty and the release does nothing.
  first = nullptr;
}
