/*
 * Runs the steps that show a cut-scene and keeps the place it restores out of sight meanwhile. The
 * base class does the shared part: setup puts the place into its final state and hides it, and the
 * end of execution shows it. The derived classes name the place through Restoration and add their
 * own work around the base versions, which they call explicitly; an override without that call
 * would lose the handling of the place.
 */
#include "story/acts/view/act_cutscene_step_controllers.h"

#include <utility>

#include "map/view/acts/act_container_view.h"
#include "map/view/acts/act_restoration_view.h"
#include "story/acts/act_step_kinds.h"
#include "story/acts/view/act_stage_controller.h"
#include "story/cutscenes/view/timeline_animation_controller.h"

BaseActSceneStepController::BaseActSceneStepController(BaseActStepModel& model,
                                                       const ActStepContext& context,
                                                       TimelineAnimationController& cutscenes)
    : BaseActStepController(model, context), cutscenes_(cutscenes), model_(model) {}

void BaseActSceneStepController::OnSetup() {
  // A paused scene counts as waiting for the player. The callback captures this, so the controller
  // must live as long as the model may ask.
  model_.WaitForPlayerWhile([this] { return cutscenes_.IsPaused(); });
  if (BaseActRestorationView* restoration = Restoration()) {
    // The final state is set before hiding, so that ShowRestoration later reveals the place
    // already restored.
    restoration->ActivateFinalState();
    restoration->HideRestoration();
  }
}

void BaseActSceneStepController::OnExecutionStart() {
  CompleteExecution();
  model_.Allow(cutscenes_.Length());
}

void BaseActSceneStepController::OnExecutionEnd() {
  if (BaseActRestorationView* restoration = Restoration()) restoration->ShowRestoration();
}

void BaseActSceneStepController::OnFastForward() {
  // This path does not hide the place, so there is nothing to show again.
  if (BaseActRestorationView* restoration = Restoration()) restoration->ActivateFinalState();
}

void BaseActSceneStepController::OnAbandoned() {
  cutscenes_.EndAnimation();
  // A virtual call: the cut-scene step also destroys its view here, while the timeline step keeps
  // its own until the act is cleaned up.
  OnExecutionEnd();
}

ActTimelineAnimationStepController::ActTimelineAnimationStepController(
    ActTimelineAnimationStepModel& model, const ActStepContext& context,
    TimelineAnimationController& cutscenes, ActStageController& stage)
    : BaseActSceneStepController(model, context, cutscenes), stage_(stage) {}

BaseActRestorationView* ActTimelineAnimationStepController::Restoration() const {
  const bool restores = currentActView_ && currentActView_->HasTimelineRestoration();
  return restores ? currentActView_->TimelineRestorationView() : nullptr;
}

void ActTimelineAnimationStepController::OnSetup() {
  HidePeople();
  BaseActSceneStepController::OnSetup();
}

void ActTimelineAnimationStepController::OnFastForward() {
  HidePeople();
  BaseActSceneStepController::OnFastForward();
}

void ActTimelineAnimationStepController::HidePeople() {
  stage_.DisableCharacters();
  // Remembers that this step hid them, for the clean-up to undo.
  hidesPeople_ = true;
}

// The last picture of the scene stays until then, with people of its own.
void ActTimelineAnimationStepController::OnActEndedCleanUp() {
  cutscenes_.DestroyView();
  // The exchange clears the flag, so a clean-up without a preceding HidePeople does not enable
  // characters that this step never hid.
  if (std::exchange(hidesPeople_, false)) stage_.EnableCharacters();
}

ActCutsceneAnimationStepController::ActCutsceneAnimationStepController(
    ActCutsceneAnimationStepModel& model, const ActStepContext& context,
    TimelineAnimationController& cutscenes)
    : BaseActSceneStepController(model, context, cutscenes) {}

BaseActRestorationView* ActCutsceneAnimationStepController::Restoration() const {
  const bool restores = currentActView_ && currentActView_->HasCutsceneRestoration();
  return restores ? currentActView_->CutsceneAnimationView() : nullptr;
}

void ActCutsceneAnimationStepController::OnSetup() {
  const bool hasScene = currentActView_ && currentActView_->HasCutscene();
  cutscenes_.StartTimeline(hasScene ? currentActView_->CutsceneAnimationView()->CutsceneContainer()
                                    : std::string());
  BaseActSceneStepController::OnSetup();
}

void ActCutsceneAnimationStepController::OnExecutionEnd() {
  // The scene's view goes before the place comes back, or both would be up at once.
  cutscenes_.DestroyView();
  BaseActSceneStepController::OnExecutionEnd();
}
