/*
 * Shifts a UTC time to the wall clock of a named zone by ICU's rules; the way back is left to
 * DateTime.
 */
#include "toolkit/spare/time_zone.h"

#include <unicode/timezone.h>

#include <memory>

#include "base/error.h"

DateTime TimeZoneInfoProvider::ConvertTimeFromUtc(DateTime time, std::string_view zone) const {
  const std::unique_ptr<icu::TimeZone> rules(
      icu::TimeZone::createTimeZone(icu::UnicodeString::fromUTF8(std::string(zone))));
  // ICU answers an unrecognised name with its unknown zone, not with null.
  if (*rules == icu::TimeZone::getUnknown()) {
    throw ArgumentError("No such time zone: " + std::string(zone));
  }
  int32_t offset = 0;
  int32_t daylightSaving = 0;
  UErrorCode status = U_ZERO_ERROR;
  const double milliseconds = (time - FromUnixTimestamp(0)).TotalMilliseconds();
  // The false says that the time is UTC, not local.
  rules->getOffset(milliseconds, false, offset, daylightSaving, status);
  return time.WithKind(DateTimeKind::Unspecified) +
         TimeSpan::FromMilliseconds(offset + daylightSaving);
}

DateTime TimeZoneInfoProvider::ConvertTimeToUtc(DateTime time) const {
  return time.ToUniversalTime();
}
