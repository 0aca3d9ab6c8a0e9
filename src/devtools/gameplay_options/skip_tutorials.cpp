/*
 * Writes each tutorial step except Invalid into the save as completed, together with its act, and
 * then clears the current step, the schedule and the act director's step, so that no half-done
 * lesson is left to resume.
 */
#include "devtools/gameplay_options/skip_tutorials.h"

#include "base/scope.h"
#include "persistence/game_session_data.h"
#include "story/acts/act_data.h"
#include "tutorial/tutorial_manager_data.h"
#include "tutorial/tutorial_progress.h"

void SkipTutorials(Scope& map) {
  auto& save = map.Get<GameSessionData>();
  ActManagerData& acts = *save.actManagerData;
  TutorialManagerData& lessons = save.tutorial.OrNew();
  for (const EnumName& name : EnumNames<TutorialStepId>::all) {
    const auto step = static_cast<TutorialStepId>(name.value);
    if (step == TutorialStepId::Invalid) continue;
    acts.completedActs.Add(GetTutorialStepActId(step));
    // A step that is already noted is not added again, so the list stays free of doubles when this
    // runs twice.
    if (std::ranges::count(lessons.completedTutorials, step) == 0) {
      lessons.completedTutorials.push_back(step);
    }
  }
  lessons.subStep = 0;
  lessons.currentTutorialStep = TutorialStepId::Invalid;
  acts.tutorialSchedule.clear();
  save.actDirectorData->step = 0;
}
