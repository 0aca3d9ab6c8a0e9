/*
 * Checks the twins in both runs of the enum, the refusal of a place without one, and the lookup in
 * a small table.
 */
#include "camera/spare/camera_interest_point.h"

#include <gtest/gtest.h>

#include "base/error.h"

TEST(CameraInterestPoints, HaveTwinsInTheMiddle) {
  using enum CameraInterestPoint;
  EXPECT_EQ(ToCentered(EntranceUI), EntranceCentered);
  EXPECT_EQ(static_cast<int>(ToCentered(Workstation12UI)), 25);
  EXPECT_TRUE(IsCentered(ToCentered(Workstation15UI)));
  EXPECT_FALSE(IsCentered(Workstation10UI));
  EXPECT_THROW(ToCentered(City), ArgumentError);

  const CameraPositionDatabase positions = {{{EntranceUI, {}, 1}, {City, {}, 2}, {City, {}, 3}}};
  // City is listed twice, with 2 and 3; the first entry counts.
  EXPECT_EQ(positions.GetByInterestPoint(City).zoomDistance, 2);
  EXPECT_THROW(positions.GetByInterestPoint(EntranceCentered), InvalidOperationError);
}
