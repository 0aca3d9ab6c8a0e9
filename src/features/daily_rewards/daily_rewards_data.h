#pragma once

#include <vector>

#include "base/date_time.h"
#include "base/one_of.h"
#include "economy/resets/reset_type_data.h"
#include "features/daily_rewards/daily_rewards_settings.h"

// How far the player has come on both tracks. What he has taken is kept as it was that day.
struct DailyRewardsData {
  using Taken = std::vector<OneOf<DailyRewardSettings>>;

  DateTime lastCollectedTime = {};  // local time
  int daysInSequence = {};          // mornings in a row
  int totalDays = {};               // mornings of this month
  bool hasCollectedRewards = {};    // today's
  ResetTypeData resetTypeData = {};
  Taken collectedWeeklyRewards = {};
  Taken collectedMonthlyRewards = {};

  bool operator==(const DailyRewardsData&) const = default;
  static constexpr auto fields =
      Fields(Field{"lastCollectedTime", &DailyRewardsData::lastCollectedTime},
             Field{"daysInSequence", &DailyRewardsData::daysInSequence},
             Field{"totalDays", &DailyRewardsData::totalDays},
             Field{"hasCollectedRewards", &DailyRewardsData::hasCollectedRewards},
             Field{"resetTypeData", &DailyRewardsData::resetTypeData},
             Field{"collectedWeeklyRewards", &DailyRewardsData::collectedWeeklyRewards},
             Field{"collectedMonthlyRewards", &DailyRewardsData::collectedMonthlyRewards});
};
