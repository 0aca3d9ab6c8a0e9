#pragma once

#include <vector>

#include "base/json_kinds.h"
#include "config/remote_facade.h"
#include "values/generic_reward_settings.h"
#include "values/reset_type_settings.h"

// What one morning gives.
struct DailyRewardSettings {
  int day = {};  // of the week; of a month: after so many mornings
  std::vector<GenericRewardSettings> rewards = {};

  bool operator==(const DailyRewardSettings&) const = default;
  static constexpr auto fields = Fields(Field{"day", &DailyRewardSettings::day},
                                        Field{"rewards", &DailyRewardSettings::rewards});
};
const JsonKinds& KindsOf(const DailyRewardSettings*);

struct DailyRewardsCatalogSettings {
  ResetTypeSettings resetSettings = {};
  std::vector<DailyRewardSettings> weeklyRewardSettings = {};   // days 1, 2, 3 …
  std::vector<DailyRewardSettings> monthlyRewardSettings = {};  // the last one ends the month

  bool IsEmpty() const { return weeklyRewardSettings.empty() && monthlyRewardSettings.empty(); }
  // A track on which the player would get stuck is refused. Without any there are no presents.
  void OnDeserialized() const;

  bool operator==(const DailyRewardsCatalogSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"resetSettings", &DailyRewardsCatalogSettings::resetSettings},
             Field{"weeklyRewardSettings", &DailyRewardsCatalogSettings::weeklyRewardSettings},
             Field{"monthlyRewardSettings", &DailyRewardsCatalogSettings::monthlyRewardSettings});
};

using RemoteDailyRewardsCatalogSettings =
    RemoteFacade<DailyRewardsCatalogSettings, "dailyRewardsSettings">;
