/*
 * Holds two plain records of play, one of days and one of seconds, each with a table that ties
 * names to members. The defaults are zero counts and default dates, the state of a record in which
 * nothing has been counted.
 */
#pragma once

#include "base/date_time.h"
#include "base/fields.h"

// On how many days the player has played. Those of passes and events are kept for old saves.
struct EngagementAnalyticsData {
  static constexpr bool mayBeLost = true;

  DateTime lastGameEngagementDate = {};  // local midnight
  DateTime lastPassEngagementDate = {};
  DateTime lastDashEngagementDate = {};
  int daysPlayedGame = {};
  int daysPlayedPass = {};
  int daysPlayedDash = {};

  // Compares member by member, so a new member takes part without a change here.
  bool operator==(const EngagementAnalyticsData&) const = default;
  // The names are texts of their own, so renaming a member does not change them. A new member
  // needs its own entry to be in the table.
  static constexpr auto fields =
      Fields(Field{"lastGameEngagementDate", &EngagementAnalyticsData::lastGameEngagementDate},
             Field{"lastPassEngagementDate", &EngagementAnalyticsData::lastPassEngagementDate},
             Field{"lastDashEngagementDate", &EngagementAnalyticsData::lastDashEngagementDate},
             Field{"daysPlayedGame", &EngagementAnalyticsData::daysPlayedGame},
             Field{"daysPlayedPass", &EngagementAnalyticsData::daysPlayedPass},
             Field{"daysPlayedDash", &EngagementAnalyticsData::daysPlayedDash});
};

struct PlaytimeAnalyticsData {
  static constexpr bool mayBeLost = true;

  long long lifetimeMainPlaytime = {};  // seconds

  bool operator==(const PlaytimeAnalyticsData&) const = default;
  static constexpr auto fields =
      Fields(Field{"lifetimeMainPlaytime", &PlaytimeAnalyticsData::lifetimeMainPlaytime});
};
