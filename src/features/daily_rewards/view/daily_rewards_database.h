/*
 * Describes the looks of the days as plain rows that are read through their field lists: colours
 * for the cards of the week, sprites for the marks of the month. The views receive them through
 * the two lookups of DailyRewardsDatabase.
 */
#pragma once

#include <string>
#include <vector>

#include "base/fields.h"

// The light of one morning.
struct WeeklyRewardsDatabaseEntry {
  int day = {};
  // This and the three below go through ColorIn and become tints, not sprites.
  std::string background = {};
  std::string foreground = {};
  std::string headerBackground = {};
  std::string headerForeground = {};

  using Self = WeeklyRewardsDatabaseEntry;
  static constexpr auto fields = Fields(
      Field{"day", &Self::day}, Field{"background", &Self::background},
      Field{"foreground", &Self::foreground}, Field{"headerBackground", &Self::headerBackground},
      Field{"headerForeground", &Self::headerForeground});
};

struct MonthlyRewardsDatabaseEntry {
  int id = {};  // its place in the month, from 0
  // Both are handed to SetSprite.
  std::string iconUpper = {};
  std::string iconLower = {};

  using Self = MonthlyRewardsDatabaseEntry;
  static constexpr auto fields =
      Fields(Field{"id", &Self::id}, Field{"iconUpper", &Self::iconUpper},
             Field{"iconLower", &Self::iconLower});
};

// How the days look. What has no row of its own looks like the last one.
struct DailyRewardsDatabase {
  static constexpr const char* kName = "DailyRewardsDatabase";
  std::vector<WeeklyRewardsDatabaseEntry> weekly = {};
  std::vector<MonthlyRewardsDatabaseEntry> monthly = {};

  // The reference points into the vector, so it holds as long as the rows stay unchanged. Throws
  // when there are no rows.
  const WeeklyRewardsDatabaseEntry& GetWeeklyEntry(int day) const;
  const MonthlyRewardsDatabaseEntry& GetMonthlyEntry(int id) const;

  static constexpr auto fields = Fields(Field{"weekly", &DailyRewardsDatabase::weekly},
                                        Field{"monthly", &DailyRewardsDatabase::monthly});
};
