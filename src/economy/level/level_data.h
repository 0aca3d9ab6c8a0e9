/*
 * Keeps a player's progress for the save; a default one is at level 0, New at 1.
 */
#pragma once

#include "base/fields.h"

struct LevelData {
  int level = {};
  int experience = {};  // towards the next one

  static LevelData New() { return {.level = 1}; }

  bool operator==(const LevelData&) const = default;
  static constexpr auto fields =
      Fields(Field{"level", &LevelData::level}, Field{"experience", &LevelData::experience});
};
