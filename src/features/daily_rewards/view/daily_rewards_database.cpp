#include "features/daily_rewards/view/daily_rewards_database.h"

#include <algorithm>

#include "base/error.h"

template <class Entry>
static const Entry& EntryOrLast(const std::vector<Entry>& entries, int id, int Entry::*key) {
  if (entries.empty()) throw InvalidOperationError("the mornings have no looks");
  const auto found = std::ranges::find(entries, id, key);
  return found == entries.end() ? entries.back() : *found;
}

const WeeklyRewardsDatabaseEntry& DailyRewardsDatabase::GetWeeklyEntry(int day) const {
  return EntryOrLast(weekly, day, &WeeklyRewardsDatabaseEntry::day);
}

const MonthlyRewardsDatabaseEntry& DailyRewardsDatabase::GetMonthlyEntry(int id) const {
  return EntryOrLast(monthly, id, &MonthlyRewardsDatabaseEntry::id);
}
