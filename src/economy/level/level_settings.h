#pragma once

#include <vector>

#include "values/generic_reward_settings.h"
#include "values/most.h"

struct LevelSettings {
  int level = {};
  int experienceObjective = {};  // from the level before to this one
  std::vector<GenericRewardSettings> rewards = {};

  bool operator==(const LevelSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"level", &LevelSettings::level, kMostPieces},
      Field{"xpObjective", &LevelSettings::experienceObjective, AtLeast(0), kMostOfACurrency},
      Field{"rewards", &LevelSettings::rewards});
};

struct LevelProgressionSettings {
  std::vector<LevelSettings> levels = {};  // in any order

  const LevelSettings* Find(int level) const;  // null: there is none
  int MaxLevel() const;
  void OnDeserialized() const;  // refuses a list that lacks a level or gives one away

  bool operator==(const LevelProgressionSettings&) const = default;
  static constexpr auto fields = Fields(Field{"levels", &LevelProgressionSettings::levels});
};
