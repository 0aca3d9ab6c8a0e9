/*
 * Checks that saved moments too far ahead are pulled back and the others stay.
 */
#include "toolkit/saved_moments.h"

#include <gtest/gtest.h>

TEST(SavedMoments, FromAClockThatWasAheadStopNothing) {
  const DateTime now(2024, 5, 15, 12);
  const TimeSpan hour = TimeSpan::FromHours(1);
  EXPECT_EQ(TrustedStart(now - hour, now), now - hour);
  EXPECT_EQ(TrustedStart(now + hour, now), now);
  EXPECT_EQ(TrustedStart({}, now), DateTime());  // it never began

  EXPECT_EQ(TrustedEnd(now - hour, now, hour), now - hour);
  EXPECT_EQ(TrustedEnd(now + hour, now, hour), now + hour);
  // Ten days ahead is more than the full hour, so the end moves to one hour from now.
  EXPECT_EQ(TrustedEnd(now + TimeSpan::FromDays(10), now, hour), now + hour);
}
