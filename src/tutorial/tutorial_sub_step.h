#pragma once

#include <memory>

#include "base/error.h"
#include "base/event.h"
#include "base/routine.h"
#include "ui/ui_hold.h"

struct TutorialSubStepSettings;

// The game is not as a sub-step needs it, or no longer. Its text may be empty.
class SubStepValidationError : public Error {
 public:
  using Error::Error;
};

// One run of one sub-step. Whatever it unlocks, lifts, lights, lends or overrides is a local object
// of its routine, and so is given back however that ends.
class ITutorialSubStep {
 public:
  virtual ~ITutorialSubStep() = default;

  virtual Routine Execute() = 0;  // throws when the lesson cannot go on
  virtual void FastForward() {}   // it was done before a restart: opens what it had left open

  // The player has done what was asked, and the rest is show: a restart must not ask again.
  Event<> OnAchieved;
};

// The screens on which lessons are played.
class ITutorialStage {
 public:
  virtual ~ITutorialStage() = default;

  // From now on the player can touch only what a sub-step unlocks.
  [[nodiscard]] virtual UIHold LockControls() = 0;
  virtual std::shared_ptr<ITutorialSubStep> MakeSubStep(
      const TutorialSubStepSettings& settings) = 0;
};
