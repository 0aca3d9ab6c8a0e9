/*
 * Answers from two sets that a test may fill directly; Finish moves a step between them before
 * raising the event, so listeners already find it complete.
 */
#pragma once

#include <set>

#include "progress/tutorial_step_state_provider.h"

// Lessons that begin and end when the test says so.
class FakeLessons : public ITutorialStepStateProvider {
 public:
  bool IsStepInProgress(TutorialStepId step) const override { return running.contains(step); }
  bool IsStepComplete(TutorialStepId step) const override { return done.contains(step); }

  void Finish(TutorialStepId step) {
    running.erase(step);
    done.insert(step);
    CompleteStep(step);
  }

  std::set<TutorialStepId> running;
  std::set<TutorialStepId> done;
};
