/*
 * Refuses tracks with gaps or disorder by throwing FormatError, while a catalog with neither week
 * nor month passes.
 */
#include "features/daily_rewards/daily_rewards_settings.h"

#include <fmt/core.h>

#include "base/error.h"

const JsonKinds& KindsOf(const DailyRewardSettings*) {
  static constexpr JsonKind kinds[] = {
      JsonKind::Of<DailyRewardSettings, DailyRewardSettings>("DailyRewardSettings")};
  static constexpr JsonKinds table = {kinds};
  return table;
}

void DailyRewardsCatalogSettings::OnDeserialized() const {
  if (IsEmpty()) return;
  if (weeklyRewardSettings.empty() || monthlyRewardSettings.empty()) {
    throw FormatError("the mornings need a week and a month with rewards");
  }
  int day = 0;
  for (const DailyRewardSettings& morning : weeklyRewardSettings) {
    // Counts along from 1: days 1 and 3 fail with "the week has no day 2".
    if (morning.day != ++day) throw FormatError(fmt::format("the week has no day {}", day));
  }
  day = 0;
  for (const DailyRewardSettings& milestone : monthlyRewardSettings) {
    // Strictly ascending from at least 1, so a repeated 7 fails, and so does a first day of 0.
    if (milestone.day <= day) {
      throw FormatError(fmt::format("day {} of the month comes after day {}", milestone.day, day));
    }
    day = milestone.day;
  }
}
