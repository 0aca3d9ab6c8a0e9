/*
 * Holds the lifetime counters of one save, together with the table that gives each its key in the
 * JSON text. A record comes into being in two ways: New makes one for a fresh save, and reading a
 * text fills one and ends in OnDeserialized. GameSaveData keeps it as an optional and fills a gap
 * through New.
 */
#pragma once

#include "base/date_time.h"
#include "persistence/saved.h"

// Declared but not defined here, so code that looks inside a section must include the header that
// defines it.
struct EngagementAnalyticsData;
struct MergeAnalyticsData;
struct PlaytimeAnalyticsData;
struct SourceItemAnalyticsData;

// What was counted over the whole life of a save.
struct AnalyticsData {
  // Set by New. When a loaded save has no analytics at all, AddMissing calls New too, and this is
  // then the time of that load.
  long long firstPlayTimeUtcBinary = {};  // DateTime::ToBinary
  long long totalTimePlayed = {};         // seconds
  long long sessionTimePlayed = {};       // seconds
  DateTime lastTimePlayedUtc = {};
  int totalAdsWatched = {};
  int totalAdsDismissed = {};
  int itemsBought = {};
  int iapBought = {};
  int timesRequestedReview = {};
  MaybeSaved<MergeAnalyticsData> mergeAnalyticsData = {};
  MaybeSaved<SourceItemAnalyticsData> sourceAnalyticsData = {};
  Saved<EngagementAnalyticsData> engagementAnalyticsData = {};
  Saved<PlaytimeAnalyticsData> playtimeAnalyticsData = {};
  int passLifetimeRewardsClaimed = {};
  int dashLifetimeRewardsClaimed = {};
  int findingsLifetimeTotalMilestonesUnlocked = {};
  int findingsLifetimePremiumMilestonesUnlocked = {};

  static AnalyticsData New(DateTime utcNow);
  void OnDeserialized();

  // The strings are the keys in stored saves, so changing one cuts the value off from saves
  // already written. A member that is not listed here is not stored.
  static constexpr auto fields =
      Fields(Field{"firstPlayTimeUtcBinary", &AnalyticsData::firstPlayTimeUtcBinary},
             Field{"totalTimePlayed", &AnalyticsData::totalTimePlayed},
             Field{"sessionTimePlayed", &AnalyticsData::sessionTimePlayed},
             Field{"lastTimePlayedUtc", &AnalyticsData::lastTimePlayedUtc},
             Field{"totalAdsWatched", &AnalyticsData::totalAdsWatched},
             Field{"totalAdsDismissed", &AnalyticsData::totalAdsDismissed},
             Field{"itemsBought", &AnalyticsData::itemsBought},
             Field{"iapBought", &AnalyticsData::iapBought},
             Field{"timesRequestedReview", &AnalyticsData::timesRequestedReview},
             Field{"mergeAnalyticsData", &AnalyticsData::mergeAnalyticsData},
             Field{"sourceAnalyticsData", &AnalyticsData::sourceAnalyticsData},
             Field{"engagementAnalyticsData", &AnalyticsData::engagementAnalyticsData},
             Field{"playtimeAnalyticsData", &AnalyticsData::playtimeAnalyticsData},
             Field{"passLifetimeRewardsClaimed", &AnalyticsData::passLifetimeRewardsClaimed},
             Field{"dashLifetimeRewardsClaimed", &AnalyticsData::dashLifetimeRewardsClaimed},
             Field{"findingsLifetimeTotalMilestonesUnlocked",
                   &AnalyticsData::findingsLifetimeTotalMilestonesUnlocked},
             Field{"findingsLifetimePremiumMilestonesUnlocked",
                   &AnalyticsData::findingsLifetimePremiumMilestonesUnlocked});
};
