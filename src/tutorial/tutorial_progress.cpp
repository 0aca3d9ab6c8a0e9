/*
 * Translates between lessons and acts, and tells whether a lesson runs or is learnt. A lesson's
 * act id is kMainTutorialActId plus its enum value; progress is looked up by that id, completion
 * by the lesson itself.
 */
#include "tutorial/tutorial_progress.h"

#include <algorithm>
#include <string>

#include "base/error.h"
#include "progress/act_state.h"
#include "story/acts/act_data.h"
#include "story/acts/act_manager_utils.h"
#include "tutorial/tutorial_manager_data.h"

int GetTutorialStepActId(TutorialStepId step) {
  const int actId = ActManagerUtils::kMainTutorialActId + static_cast<int>(step);
  // Asks the inverse function, so both directions accept the same lessons.
  if (TutorialStepOfAct(actId)) return actId;
  const std::string name(NameOf(step));
  throw InvalidOperationError("Invalid tutorial step type. Type: " +
                              (name.empty() ? std::to_string(static_cast<int>(step)) : name));
}

std::optional<TutorialStepId> TutorialStepOfAct(int actId) {
  const auto step = static_cast<TutorialStepId>(actId - ActManagerUtils::kMainTutorialActId);
  // The cast takes any number; an empty name shows that it is no lesson.
  if (step == TutorialStepId::Invalid || NameOf(step).empty()) return {};
  return step;
}

bool TutorialStepStateProvider::IsStepInProgress(TutorialStepId step) const {
  const int actId = GetTutorialStepActId(step);
  return acts_.CurrentActId() == actId ||
         std::ranges::count(schedule_.schedule, actId, &ActEntry::actId) > 0;
}

bool TutorialStepStateProvider::IsStepComplete(TutorialStepId step) const {
  return std::ranges::count(data_.completedTutorials, step) > 0;
}
