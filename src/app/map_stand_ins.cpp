/*
 * Registers substitutes for two interfaces, so that models asking for them get an answer.
 */
#include "app/stand_ins.h"
#include "base/scope.h"
#include "hints/lesson_hints.h"
#include "progress/tutorial_step_state_provider.h"

void InstallMapStandIns(Scope& models) {
  models.AddStandIn<NoLessons, ITutorialStepStateProvider>();
  models.AddStandIn<NoLessonHints, ILessonHints>();
}
