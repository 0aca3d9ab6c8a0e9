#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "base/fields.h"
#include "base/one_of.h"
#include "tutorial/sub_step_settings.h"

// One lesson. Those that stand in the acts of quests have numbers from 100 on, and no
// TutorialStepId.
struct TutorialStepSettings {
  int id = {};
  std::vector<OneOf<TutorialSubStepSettings>> subSteps = {};

  bool operator==(const TutorialStepSettings&) const = default;
  static constexpr auto fields = Fields(Field{"id", &TutorialStepSettings::id},
                                        Field{"subSteps", &TutorialStepSettings::subSteps});
};

struct TutorialCatalogSettings {
  std::vector<TutorialStepSettings> steps = {};
  std::vector<TutorialStepSettings> tutorialStepSettings = {};  // another name for them

  const TutorialStepSettings* Find(int id) const {  // the first; null: there is none
    const auto found = std::ranges::find(steps, id, &TutorialStepSettings::id);
    return found == steps.end() ? nullptr : &*found;
  }

  void OnDeserialized() {
    if (steps.empty()) steps = std::exchange(tutorialStepSettings, {});
  }

  bool operator==(const TutorialCatalogSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"steps", &TutorialCatalogSettings::steps},
             Field{"tutorialStepSettings", &TutorialCatalogSettings::tutorialStepSettings});
};
