/*
 * Drives both schedules with a manual clock, one hour before noon and at noon itself.
 */
#include "shop/spare/refresh_time_verifiers.h"

#include <gtest/gtest.h>

#include "toolkit/testing/manual_clock.h"

TEST(RefreshTimes, AreNoonAndMidnight) {
  ManualDateTimeProvider clock;
  const FlashSaleRefreshTimeVerifierModel twice(clock);
  const MidnightRefreshTimeVerifierModel once(clock);
  const DateTime midnight = clock.Today() + TimeSpan::FromDays(1);
  // Moves the clock by the difference to 11:00 of its day, which is 13 hours before midnight.
  clock.Advance(midnight - TimeSpan::FromHours(13) - clock.Now());
  EXPECT_EQ(twice.GetNextRefreshTime(), midnight - TimeSpan::FromHours(12));
  EXPECT_EQ(once.GetNextRefreshTime(), midnight);
  clock.Advance(TimeSpan::FromHours(1));
  // Now it is noon sharp: the renewal due at this moment is past, and the next one is twelve hours
  // off.
  EXPECT_EQ(twice.GetNextRefreshTime(), midnight);
}
