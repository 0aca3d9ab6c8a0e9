/*
 * Searches the entries for the picture of a task type. The result refers into the entries, so it
 * holds only while they stay unchanged.
 */
#include "hud/special_task_database.h"

#include <fmt/core.h>

#include "toolkit/sequences.h"

const std::string& SpecialTaskDatabase::Get(SpecialTaskType type) const {
  return First(
             entries, [type](const auto& entry) { return entry.taskType == type; },
             fmt::format("Could not find entry for task type '{}'!", NameOf(type)))
      .taskSprite;
}
