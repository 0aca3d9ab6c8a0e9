/*
 * Checks the calendar, frame time, stopwatch and yearly dates, with clocks set by hand where
 * values must be exact and the machine's clock where only bounds can be tested.
 */
#include "toolkit/clocks.h"

#include <gtest/gtest.h>

#include "base/error.h"
#include "base/frame_clock.h"
#include "base/testing/time_zone.h"
#include "toolkit/testing/manual_clock.h"

TEST(Clocks, TodayIsTheLocalDay) {
  // In POSIX notation JST-9 is nine hours ahead of UTC: 14:59 UTC is 23:59 local, so one more
  // minute begins the 16th.
  const TestTimeZone tokyo("JST-9");
  ManualDateTimeProvider clock(DateTime(2024, 5, 15, 14, 59, 0, DateTimeKind::Utc));
  EXPECT_EQ(clock.Today(), DateTime(2024, 5, 15));
  clock.Advance(TimeSpan::FromMinutes(1));
  EXPECT_EQ(clock.Today(), DateTime(2024, 5, 16));
  EXPECT_EQ(clock.Today().Kind(), DateTimeKind::Local);

  const DateTimeProvider machine;
  EXPECT_GT(machine.UtcNow(), DateTime(2024, 1, 1));
  EXPECT_EQ(machine.UtcNow().Kind(), DateTimeKind::Utc);
}

TEST(Clocks, FrameTimeFollowsItsScale) {
  FrameClock frames;
  TimeProvider game(frames);
  const UnscaledTimeProvider real(frames);
  game.SetTimeScale(0.5f);
  // Two quarters of a second at half scale make 0.25 s of game time, the last step 0.125 s.
  frames.Advance(0.25);
  frames.Advance(0.25);
  EXPECT_EQ(game.Time(), 0.25f);
  EXPECT_EQ(game.DeltaTime(), 0.125f);
  EXPECT_EQ(real.UnscaledTime(), 0.5f);
  EXPECT_EQ(real.UnscaledDeltaTime(), 0.25f);
}

TEST(Clocks, StopwatchKeepsItsTimeWhileStopped) {
  StopwatchWrapper watch;
  EXPECT_EQ(watch.ElapsedTicks(), 0);
  watch.Start();
  // Waits for at least 10 µs of real time, which is 100 ticks.
  while (watch.ElapsedTicks() < 100) {
  }
  watch.Stop();
  const TimeSpan stopped = watch.Elapsed();
  EXPECT_GE(stopped.Ticks(), 100);
  EXPECT_EQ(watch.Elapsed(), stopped);
  watch.Start();
  EXPECT_GE(watch.Elapsed(), stopped);
  watch.Reset();
  EXPECT_FALSE(watch.IsRunning());
  EXPECT_EQ(watch.Elapsed(), TimeSpan());
}

TEST(Clocks, YearlyDatesFallIntoTheirYear) {
  EXPECT_EQ(ConvertYearlyDate("12-25 08:30:05", 2023), DateTime(2023, 12, 25, 8, 30, 5));
  // Other separators pass, and the manual clock's default year, 2024, has a 29 February; 2023
  // below has none.
  EXPECT_EQ(ConvertYearlyDate("02/29T00.00.00Z", ManualDateTimeProvider()), DateTime(2024, 2, 29));
  EXPECT_THROW(ConvertYearlyDate("02-29 00:00:00", 2023), ArgumentError);
  EXPECT_THROW(ConvertYearlyDate("02-29 00:00", 2024), ArgumentError);
  EXPECT_THROW(ConvertYearlyDate("02-29 00:00:xx", 2024), FormatError);
}
