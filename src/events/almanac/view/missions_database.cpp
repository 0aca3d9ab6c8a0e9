/*
 * Finds backgrounds and icons by searching a list for the first entry with the wanted key, so of
 * two entries with the same key the earlier one counts.
 */
#include "events/almanac/view/missions_database.h"

#include <fmt/core.h>

#include "toolkit/sequences.h"

const std::string& ZidezadePassMissionsDatabase::GetBaseMissionVisualByFormatType(
    ZidezadePassMissionVisualFormat format) const {
  // The message is an argument, so it is formatted on each call, also when an entry is found.
  return First(
             missionEntries,
             [format](const auto& entry) { return entry.missionVisualFormat == format; },
             fmt::format("Could not find {} format type in the mission entries of this database!",
                         NameOf(format)))
      .background;
}

const std::string& ZidezadePassMissionsDatabase::GetIconMissionVisualByMissionType(
    ZidezadePassMissionType type) const {
  return First(
             missionIcons, [type](const auto& entry) { return entry.missionType == type; },
             fmt::format("Could not find {} type in the mission types of this database!",
                         NameOf(type)))
      .icon;
}
