/*
 * Searches the unsorted list of levels and checks it once it has been read. If a level is listed
 * twice, Find returns the first.
 */
#include "economy/level/level_settings.h"

#include <fmt/core.h>

#include <algorithm>

#include "base/error.h"

const LevelSettings* LevelProgressionSettings::Find(int level) const {
  const auto found = std::ranges::find(levels, level, &LevelSettings::level);
  return found == levels.end() ? nullptr : &*found;
}

int LevelProgressionSettings::MaxLevel() const {
  int highest = 1;
  for (const LevelSettings& each : levels) highest = std::max(highest, each.level);
  return highest;
}

void LevelProgressionSettings::OnDeserialized() const {
  if (levels.empty()) throw FormatError("there are no levels");
  // Level 1 is the start and needs no entry. A list of 2 and 4 fails at 3.
  for (int level = MaxLevel(); level > 1; --level) {
    const LevelSettings* settings = Find(level);
    if (!settings || settings->experienceObjective < 1) {
      throw FormatError(fmt::format("level {} is missing, or asks for nothing", level));
    }
  }
}
