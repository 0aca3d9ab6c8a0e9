/*
 * Checks one table of keys against four thresholds, then an empty list.
 */
#include "toolkit/milestone_interval.h"

#include <gtest/gtest.h>

TEST(MilestoneInterval, ChangesItsStepAtEachThreshold) {
  // A threshold applies only above itself, so 60 still steps by 5. 100 falls under interval 0 and
  // 300 under -1; neither reports.
  const MilestoneInterval milestones({{0, 5}, {60, 15}, {90, 0}, {200, -1}});
  const struct {
    int key;
    std::optional<int> interval;
  } cases[] = {{0, {}}, {-5, {}}, {5, 5},   {10, 5},   {12, {}},
               {60, 5}, {75, 15}, {80, {}}, {100, {}}, {300, {}}};
  for (const auto& [key, interval] : cases) {
    EXPECT_EQ(milestones.TryGetInterval(key), interval) << key;
  }
  EXPECT_EQ(MilestoneInterval({}).TryGetInterval(7), std::nullopt);
}
