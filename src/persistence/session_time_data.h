/*
 * Records when and how long a map was played, as plain data that compares member by member and
 * lists its fields by name for code that walks them. SessionTimeData keeps the count over all time
 * and one entry per day, and each entry has its own count, playing time and first and last
 * session.
 */
#pragma once

#include "base/date_time.h"
#include "persistence/sorted_map.h"

struct DailySessionData {
  int totalSessionsPerDay = {};
  int totalTimePlayedPerDay = {};  // seconds
  DateTime firstSessionTime = {};  // local
  DateTime lastSessionTime = {};

  bool operator==(const DailySessionData&) const = default;
  static constexpr auto fields =
      Fields(Field{"totalSessionsPerDay", &DailySessionData::totalSessionsPerDay},
             Field{"totalTimePlayedPerDay", &DailySessionData::totalTimePlayedPerDay},
             Field{"firstSessionTime", &DailySessionData::firstSessionTime},
             Field{"lastSessionTime", &DailySessionData::lastSessionTime});
};

// When and how long a map was played.
struct SessionTimeData {
  static constexpr bool hasFullEquality = true;

  DateTime lastSessionExitTime = {};  // UTC
  int totalSessions = {};
  // Sessions share an entry only if their keys are equal, so a time must be cut to midnight before
  // the lookup.
  std::map<DateTime, DailySessionData> dailySessions = {};  // by local midnight

  bool operator==(const SessionTimeData&) const = default;
  static constexpr auto fields =
      Fields(Field{"lastSessionExitTime", &SessionTimeData::lastSessionExitTime},
             Field{"totalSessions", &SessionTimeData::totalSessions},
             Field{"dailySessions", &SessionTimeData::dailySessions});
};
