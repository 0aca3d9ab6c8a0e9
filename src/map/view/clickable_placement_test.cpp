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

  EXPECT_FALSE(finger.Press(5));
  finger.Cancel();  // a drag of the map
  EXPECT_FALSE(finger.Release(6));
}
