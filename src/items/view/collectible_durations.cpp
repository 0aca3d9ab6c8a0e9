/*
 * Writes durations in one unit up to a limit and in several above it.
 */
#include "items/view/collectible_durations.h"

#include "toolkit/time_formatter.h"

static std::string FormatInFewUnits(const TimeFormatter& times, double seconds,
                                    double longestInOneUnit) {
  // The limit itself still takes one unit: 3600 seconds of skip give "1h", 14400 give "4h 00m".
  return seconds > longestInOneUnit ? times.Format(seconds) : times.FormatSingleUnit(seconds);
}

std::string FormatTimeSkip(const TimeFormatter& times, float seconds) {
  return FormatInFewUnits(times, seconds, 3600);
}

std::string FormatTeaTime(const TimeFormatter& times, int seconds) {
  return FormatInFewUnits(times, seconds, 60);
}
