/*
 * Checks TimeSpan and DateTime where they are easiest to break: rounding, leap days, the ends of
 * the range, and the two nights a year when clocks change. Tests that turn on local time hold a
 * TestTimeZone with Berlin's rules, which their expected offsets rely on. Equality of DateTime
 * looks at ticks alone, so kinds are compared in separate lines.
 */
#include "base/date_time.h"

#include <gtest/gtest.h>

#include <cmath>

#include "base/error.h"
#include "base/testing/time_zone.h"

namespace {

// Summer time of 2024 went from 31 March 02:00 to 27 October 03:00.
constexpr const char* kBerlin = "CET-1CEST,M3.5.0,M10.5.0/3";

DateTime Utc(int year, int month, int day, int hour = 0, int minute = 0) {
  return DateTime(year, month, day, hour, minute, 0, DateTimeKind::Utc);
}

}  // namespace

TEST(TimeSpan, RoundsToMillisecondsAndSplitsIntoParts) {
  const TimeSpan span = TimeSpan::FromSeconds(93784.25049);
  // 93,784,250.49 ms rounds to 93,784,250 ms; that is 86,400 s for the day, then 2 h, 3 min and
  // 4.25 s.
  EXPECT_EQ(span.Ticks(), 937'842'500'000);
  EXPECT_EQ(span.ToString(), "1.02:03:04.2500000");
  EXPECT_EQ((-span).ToString(), "-1.02:03:04.2500000");
  // -26 whole hours leave -2 after the remainder by 24, as C++ keeps the sign of the dividend.
  EXPECT_EQ((-span).Hours(), -2);
  EXPECT_EQ(TimeSpan::FromMinutes(90).TotalHours(), 1.5);
  EXPECT_EQ(TimeSpan::FromSeconds(-0.0005).Ticks(), -10'000);
  EXPECT_THROW(TimeSpan::FromSeconds(1e12), ArgumentError);
  // NaN fails both comparisons, which is why FromMilliseconds asks whether the value is inside the
  // limits and not whether it is outside.
  EXPECT_THROW(TimeSpan::FromDays(NAN), ArgumentError);
  EXPECT_THROW(TimeSpan::kMax + TimeSpan::FromTicks(1), ArgumentError);
}

TEST(DateTime, KnowsTheCalendar) {
  EXPECT_EQ(DateTime(), DateTime(1, 1, 1));
  const DateTime leapDay(2024, 2, 29, 8, 30);
  EXPECT_EQ(leapDay.Weekday(), DayOfWeek::Thursday);
  const DateTime next = leapDay + TimeSpan::FromDays(1);
  EXPECT_EQ(next.Date(), DateTime(2024, 3, 1));
  EXPECT_EQ(next.Year() * 10000 + next.Month() * 100 + next.Day(), 20240301);
  EXPECT_EQ(next - leapDay, TimeSpan::FromHours(24));
  EXPECT_EQ(DateTime::kMax.ToString(), "9999-12-31T23:59:59.9999999");
  EXPECT_THROW(DateTime(2023, 2, 29), ArgumentError);
  EXPECT_THROW(DateTime() - TimeSpan::FromTicks(1), ArgumentError);
}

TEST(DateTime, IsoTextKeepsKindAndTicks) {
  const TestTimeZone berlin(kBerlin);
  const struct {
    const char* text;
    DateTime time;
    DateTimeKind kind;
    const char* written;
  } cases[] = {
      {"2024-02-29T08:30:00Z", Utc(2024, 2, 29, 8, 30), DateTimeKind::Utc, nullptr},
      {"2024-02-29T08:30:00", DateTime(2024, 2, 29, 8, 30), DateTimeKind::Unspecified, nullptr},
      {"2024-02-29T08:30:00+01:00", DateTime(2024, 2, 29, 8, 30), DateTimeKind::Local, nullptr},
      {"2024-07-01T08:30:00+02:00", DateTime(2024, 7, 1, 8, 30), DateTimeKind::Local, nullptr},
      {"2024-07-01T00:30:00-0600", DateTime(2024, 7, 1, 8, 30), DateTimeKind::Local,
       "2024-07-01T08:30:00+02:00"},
      {"1970-01-01T00:00:00.0000001Z", DateTime(621'355'968'000'000'001), DateTimeKind::Utc,
       nullptr},
      {"2024-02-29", DateTime(2024, 2, 29), DateTimeKind::Unspecified, "2024-02-29T00:00:00"},
      {"2024-02-29 08:30:00.250000049Z", Utc(2024, 2, 29, 8, 30) + TimeSpan::FromMilliseconds(250),
       DateTimeKind::Utc, "2024-02-29T08:30:00.25Z"},
  };
  // A null written means the output has to equal the input text.
  for (const auto& [text, time, kind, written] : cases) {
    const DateTime read = DateTime::Parse(text);
    EXPECT_EQ(read, time) << text;
    EXPECT_EQ(read.Kind(), kind) << text;
    EXPECT_EQ(read.ToString(), written ? written : text);
  }
  // The impossible day and hour 25 pass the reader and fail in TicksOf, so they also check that an
  // ArgumentError comes out as FormatError.
  for (const char* text : {"", "2023-02-29", "2024-1-1", "2024-01-01T", "2024-01-01T25:00:00",
                           "2024-01-01T00:00:00Zulu", "2024-01-01T00:00:00.Z", "tomorrow"}) {
    EXPECT_THROW(DateTime::Parse(text), FormatError) << text;
  }
}

TEST(DateTime, BinaryFormHoldsTheKindInItsTopBits) {
  const TestTimeZone berlin(kBerlin);
  const DateTime utc = Utc(2024, 7, 1, 6, 30);
  EXPECT_EQ(utc.ToBinary(), utc.Ticks() + (int64_t{1} << 62));
  // Adding INT64_MIN to a count that is not negative sets just the top bit.
  EXPECT_EQ(utc.ToLocalTime().ToBinary(), utc.Ticks() + INT64_MIN);
  EXPECT_EQ(DateTime(2024, 7, 1).ToBinary(), DateTime(2024, 7, 1).Ticks());

  // Midnight of year 1 in Berlin is an hour below zero in UTC, so the last entry takes the path
  // for negative ticks.
  for (const DateTime time : {DateTime(), utc, utc.ToLocalTime(), DateTime::kMax,
                              DateTime().WithKind(DateTimeKind::Local)}) {
    const DateTime read = DateTime::FromBinary(time.ToBinary());
    EXPECT_EQ(read, time);
    EXPECT_EQ(read.Kind(), time.Kind());
  }
  // The top bit is clear, so this reads as UTC with 2^62 - 1 ticks, beyond kLastTick.
  EXPECT_THROW(DateTime::FromBinary(INT64_MAX), ArgumentError);
}

TEST(DateTime, EveryMomentSurvivesTheWayThroughLocalTime) {
  const TestTimeZone berlin(kBerlin);
  // Both changes fall at 01:00 UTC, inside the eight hours that start at 22:00. In October 00:30
  // and 01:30 UTC both show 02:30, and only the first-pass mark tells them apart.
  for (const DateTime night : {Utc(2024, 3, 30, 22), Utc(2024, 10, 26, 22)}) {
    for (int minute = 0; minute < 8 * 60; minute += 30) {
      const DateTime moment = night + TimeSpan::FromMinutes(minute);
      const DateTime local = moment.ToLocalTime();
      EXPECT_EQ(local.ToUniversalTime(), moment) << moment.ToString();
      EXPECT_EQ(DateTime::FromBinary(local.ToBinary()).ToUniversalTime(), moment);
      EXPECT_EQ(DateTime::Parse(local.ToString()).ToUniversalTime(), moment);
    }
  }
  // Typed in, an hour that happens twice is the second one; one that never happens comes later.
  EXPECT_EQ(DateTime(2024, 10, 27, 2, 30).ToUniversalTime(), Utc(2024, 10, 27, 1, 30));
  // Neither offset fits, so the winter +01:00 is used; the clocks show that moment as 03:30.
  EXPECT_EQ(DateTime(2024, 3, 31, 2, 30).ToUniversalTime(), Utc(2024, 3, 31, 1, 30));
}

TEST(DateTime, UnixTimeCountsWholeSeconds) {
  const DateTime epoch = FromUnixTimestamp(0);
  EXPECT_EQ(epoch, Utc(1970, 1, 1));
  EXPECT_EQ(epoch.Kind(), DateTimeKind::Utc);
  EXPECT_EQ(ToUnixTimestamp(epoch + TimeSpan::FromSeconds(1.9)), 1);
  EXPECT_EQ(ToUnixTimestamp(epoch - TimeSpan::FromSeconds(1)), -1);
  EXPECT_THROW(FromUnixTimestamp(INT64_MAX), ArgumentError);
}
