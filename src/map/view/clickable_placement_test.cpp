#include <gtest/gtest.h>

#include "map/view/placements/clickable_placement.h"

// A finger that holds the board, or taps it twice, wants to see more.
TEST(NoticeBoard, TellsAFingerThatWantsMoreFromOneThatPasses) {
  DuskPlacementInteractionDetection finger;
  EXPECT_FALSE(finger.Press(1));
  EXPECT_TRUE(finger.Release(1.3));

  EXPECT_FALSE(finger.Press(2));
  EXPECT_FALSE(finger.Release(2.1));
  EXPECT_FALSE(finger.Press(2.4));
  EXPECT_FALSE(finger.Release(2.5));
  EXPECT_TRUE(finger.Press(2.65));
  EXPECT_FALSE(finger.Release(2.7));

  for (const auto& [moved, wantsMore] :
       {std::pair<Vec2, bool>{{3, 3.9f}, true}, {{3, -4}, false}}) {
    EXPECT_FALSE(finger.Press(5));
    finger.Move(moved);
    EXPECT_EQ(finger.Release(6), wantsMore);
  }
}
