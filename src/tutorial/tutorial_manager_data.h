#pragma once

#include <vector>

#include "base/fields.h"
#include "progress/tutorial_step_state_provider.h"

// The lessons of a player, on all maps.
struct TutorialManagerData {
  std::vector<TutorialStepId> completedTutorials = {};
  TutorialStepId currentTutorialStep = {};  // the one whose act plays
  int startingHCAmount = {};                // the player's own gems, while a lesson runs
  int subStep = {};                         // how many of the running lesson are done

  static TutorialManagerData New() { return {.currentTutorialStep = TutorialStepId::Invalid}; }

  bool operator==(const TutorialManagerData&) const = default;
  static constexpr auto fields =
      Fields(Field{"completedTutorials", &TutorialManagerData::completedTutorials},
             Field{"currentTutorialStep", &TutorialManagerData::currentTutorialStep},
             Field{"startingHCAmount", &TutorialManagerData::startingHCAmount},
             Field{"subStep", &TutorialManagerData::subStep});
};
