/*
 * Finds the row for a day or a place in the month, and logs an error and takes the last row when
 * none has that key.
 */
#include "features/daily_rewards/view/daily_rewards_database.h"

#include <algorithm>

#include "base/error.h"
#include "base/log.h"

template <class Entry>
static const Entry& EntryOrLast(const std::vector<Entry>& entries, int id, int Entry::*key,
                                const char* missing) {
  // With no rows there is no last one to fall back on, and back() would be undefined.
  if (entries.empty()) throw InvalidOperationError("the mornings have no looks");
  const auto found = std::ranges::find(entries, id, key);
  if (found != entries.end()) return *found;
  // With rows for days 1 to 7, day 9 gets the row of day 7.
  LogError("Exception caused when using First! Log Info: {} {}.", missing, id);
  return entries.back();
}

const WeeklyRewardsDatabaseEntry& DailyRewardsDatabase::GetWeeklyEntry(int day) const {
  return EntryOrLast(weekly, day, &WeeklyRewardsDatabaseEntry::day,
                     "WeeklyRewardsDatabaseEntry not found for day");
}

const MonthlyRewardsDatabaseEntry& DailyRewardsDatabase::GetMonthlyEntry(int id) const {
  return EntryOrLast(monthly, id, &MonthlyRewardsDatabaseEntry::id,
                     "MonthlyRewardsDatabaseEntry not found for id");
}
