/*
 * Declares the controllers of steps whose content belongs to another screen. Each passes its model
 * to the base class, which drives the hooks, and those that need the model's own type keep a
 * second reference to it. A hook that is not overridden keeps the behaviour of the base, where
 * execution is resolved at once.
 */
#pragma once

#include "story/acts/view/act_step_controller.h"

class ActAnimaticStepModel;
class ActCompanionStepModel;
class ActNewDayTransitionStepModel;
class ActSMSStepModel;
class ActTutorialStepModel;
class AnimaticController;
class CompanionController;
class NewDayTransitionController;
class SMSController;

// Steps that are shown by a screen of their own. These tell the director how long that may take.

class ActAnimaticStepController final : public BaseActStepController {
 public:
  ActAnimaticStepController(ActAnimaticStepModel& model, const ActStepContext& context,
                            AnimaticController& screen);

 private:
  void OnSetup() override;
  // Resolves the execution first and then announces the animatic's length.
  void OnExecutionStart() override;
  void OnAbandoned() override;

  ActAnimaticStepModel& model_;
  // Not const, unlike the screens of the other steps: an abandoned step has to end the animatic
  // itself.
  AnimaticController& screen_;
};

class ActSMSStepController final : public BaseActStepController {
 public:
  ActSMSStepController(ActSMSStepModel& model, const ActStepContext& context,
                       const SMSController& screen);

 private:
  // The one hook needed: it sets the waiting predicate, and the base resolves the execution.
  void OnSetup() override;

  ActSMSStepModel& model_;
  const SMSController& screen_;
};

class ActNewDayTransitionStepController final : public BaseActStepController {
 public:
  ActNewDayTransitionStepController(ActNewDayTransitionStepModel& model,
                                    const ActStepContext& context,
                                    const NewDayTransitionController& screen);

 private:
  void OnSetup() override;

  ActNewDayTransitionStepModel& model_;
  const NewDayTransitionController& screen_;
};

// The camera goes to the act's place before the bubble opens.
class ActCompanionStepController final : public BaseActStepController {
 public:
  ActCompanionStepController(ActCompanionStepModel& model, const ActStepContext& context,
                             const CompanionController& screen);

 private:
  // Returns while the routine is still running. The execution counts as complete when
  // LookAndSpeak() says so after the camera move.
  void OnExecutionStart() override { animationRoutine_.Start(LookAndSpeak()); }
  Routine LookAndSpeak();

  ActCompanionStepModel& model_;
  const CompanionController& screen_;
};

// Overrides no hook, so setup, execution and clean-up are answered at once by the base, and the
// model alone decides how the step goes on.
class ActTutorialStepController final : public BaseActStepController {
 public:
  ActTutorialStepController(ActTutorialStepModel& model, const ActStepContext& context);
};
