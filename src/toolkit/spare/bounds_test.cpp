/*
 * Checks the bounds of one rectangle, of two and of none.
 */
#include "toolkit/spare/bounds.h"

#include <gtest/gtest.h>

TEST(Bounds, HoldAllRectangles) {
  const Rect one{1, 2, 3, 4};
  EXPECT_EQ(GetAggregatedBounds({one}), one);
  // Right is 4 and bottom 13, hence 5 by 11.
  EXPECT_EQ(GetAggregatedBounds({one, {-1, 3, 1, 10}}), (Rect{-1, 2, 5, 11}));
  EXPECT_EQ(GetAggregatedBounds({}), Rect{});
}
