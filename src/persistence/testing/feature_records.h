/*
 * Small records for tests of saving, each with a table of its fields. Some also have a New, whose
 * starting values differ from those of a record made with {}.
 */
#pragma once

#include "persistence/game_save_data.h"

// What the features put into the save, in small.
struct LevelData {
  int level = {};
  int xp = {};

  // A new record starts at level 1, one made with {} at level 0.
  static LevelData New() { return {1, 0}; }
  static constexpr auto fields =
      Fields(Field{"level", &LevelData::level}, Field{"xp", &LevelData::xp});
};

struct BoardData {
  std::vector<std::string> items = {};
  static constexpr auto fields = Fields(Field{"items", &BoardData::items});
};

struct EncyclopediaData {
  static constexpr bool mayBeLost = true;

  int seen = {};
  static constexpr auto fields = Fields(Field{"seen", &EncyclopediaData::seen});
};

struct TutorialManagerData {
  int step = {};
  static constexpr auto fields = Fields(Field{"step", &TutorialManagerData::step});
};

struct UserFeedbackData {
  int lastCompletedQuestId = {};

  // Starts at -1, while {} gives 0, which could be taken for a quest's number.
  static UserFeedbackData New() { return {-1}; }
  static constexpr auto fields =
      Fields(Field{"lastCompletedQuestId", &UserFeedbackData::lastCompletedQuestId});
};
