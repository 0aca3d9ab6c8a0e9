/*
 * Links steps to the screens that show them. The controllers here do not open these screens; they
 * give the model a predicate that tells whether the player is still being waited for, or a length
 * of time. The predicates capture the controller and ask the screen whenever they are called, so
 * the controller must live as long as the model may call them. The companion step differs in
 * moving the camera before its execution is resolved.
 */
#include "story/acts/view/act_screen_step_controllers.h"

#include "map/view/acts/act_container_view.h"
#include "story/acts/act_step_kinds.h"
#include "story/animatics/view/animatic_controller.h"
#include "story/animatics/view/new_day_transition_controller.h"
#include "story/companion/view/companion_controller.h"
#include "story/threads/view/sms_controller.h"

ActAnimaticStepController::ActAnimaticStepController(ActAnimaticStepModel& model,
                                                     const ActStepContext& context,
                                                     AnimaticController& screen)
    : BaseActStepController(model, context), model_(model), screen_(screen) {}

void ActAnimaticStepController::OnSetup() {
  // A running animatic does not wait for the player, so the predicate asks for the pause and not
  // for whether the screen is shown. The time it needs is announced at the start of execution.
  model_.WaitForPlayerWhile([this] { return screen_.IsPaused(); });
}

void ActAnimaticStepController::OnExecutionStart() {
  // Comes before the length is asked: Length() gives 0 while no animatic plays, and the step's own
  // work may begin only with this call.
  CompleteExecution();
  model_.Allow(screen_.Length());
}

// Does nothing when the animatic is already over. Otherwise it hides the screen and lets the model
// announce the end.
void ActAnimaticStepController::OnAbandoned() { screen_.EndAnimatic(); }

ActSMSStepController::ActSMSStepController(ActSMSStepModel& model, const ActStepContext& context,
                                           const SMSController& screen)
    : BaseActStepController(model, context), model_(model), screen_(screen) {}

void ActSMSStepController::OnSetup() {
  model_.WaitForPlayerWhile([this] { return screen_.IsShown(); });
}

ActNewDayTransitionStepController::ActNewDayTransitionStepController(
    ActNewDayTransitionStepModel& model, const ActStepContext& context,
    const NewDayTransitionController& screen)
    : BaseActStepController(model, context), model_(model), screen_(screen) {}

void ActNewDayTransitionStepController::OnSetup() {
  model_.WaitForPlayerWhile([this] { return screen_.IsShown(); });
}

ActCompanionStepController::ActCompanionStepController(ActCompanionStepModel& model,
                                                       const ActStepContext& context,
                                                       const CompanionController& screen)
    : BaseActStepController(model, context), model_(model), screen_(screen) {}

Routine ActCompanionStepController::LookAndSpeak() {
  // Without a container the camera stays where it is, but the routine goes on, so the step is
  // still completed. A null pivot ends the same way, with an error logged by AnimateCamera().
  if (currentActView_) co_await AnimateCamera(currentActView_->DefaultCameraPivot());
  model_.WaitForPlayerWhile([this] { return screen_.IsShown(); });
  // Last, so that the step's own work does not begin before the camera has arrived.
  CompleteExecution();
}

ActTutorialStepController::ActTutorialStepController(ActTutorialStepModel& model,
                                                     const ActStepContext& context)
    : BaseActStepController(model, context) {}
