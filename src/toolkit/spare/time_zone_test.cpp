/*
 * Checks that daylight saving is included, as in July Berlin is two hours ahead of UTC and New
 * York four behind, and that an unknown zone throws.
 */
#include "toolkit/spare/time_zone.h"

#include <gtest/gtest.h>

#include "base/error.h"

TEST(TimeZones, ConvertTimes) {
  const TimeZoneInfoProvider zones;
  const DateTime summer(2024, 7, 1, 12, 0, 0, DateTimeKind::Utc);
  EXPECT_EQ(zones.ConvertTimeFromUtc(summer, "Europe/Berlin"), DateTime(2024, 7, 1, 14));
  EXPECT_EQ(zones.ConvertTimeFromUtc(summer, "America/New_York"), DateTime(2024, 7, 1, 8));
  EXPECT_THROW(zones.ConvertTimeFromUtc(summer, "Mars/Olympus"), ArgumentError);
}
