#pragma once

#include <vector>

#include "events/almanac/almanac_settings.h"

class IRandomProvider;

// The tasks of one day: orders first, then coins, then things to merge, filled up with repeats.
// Empty, and the log says so, when the settings have nothing for this player.
std::vector<ZidezadePassMissionInstance> MakeDailyMissions(
    const ZidezadePassDailyMissionsSettings& settings, const std::vector<int>& availableItems,
    IRandomProvider& random);

ZidezadePassMissionInstance MakeMonthlyMission(const ZidezadePassMonthlyMissionSettings& settings);
