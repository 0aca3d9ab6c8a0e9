#pragma once

#include <string>
#include <vector>

#include "base/fields.h"
#include "hud/side_notification_model.h"

struct SpecialTaskDatabaseEntry {
  SpecialTaskType taskType = {};
  std::string taskSprite = {};

  bool operator==(const SpecialTaskDatabaseEntry&) const = default;
  static constexpr auto fields = Fields(Field{"taskType", &SpecialTaskDatabaseEntry::taskType},
                                        Field{"taskSprite", &SpecialTaskDatabaseEntry::taskSprite});
};

// The picture of each kind of task. Those for certain items show the item instead.
struct SpecialTaskDatabase {
  std::vector<SpecialTaskDatabaseEntry> entries = {};

  const std::string& Get(SpecialTaskType type) const;  // logs and throws when there is none

  bool operator==(const SpecialTaskDatabase&) const = default;
  static constexpr const char* kName = "SpecialTaskDatabase";
  static constexpr auto fields = Fields(Field{"entries", &SpecialTaskDatabase::entries});
};
