/*
 * Answers the events of a step's model with the hooks of the derived controller. Setup and
 * fast-forward first find the act's container, then run the hook, then report back to the model.
 * Setup, execution end and fast-forward are reported right after their hooks; the start of
 * execution is reported by the hook itself, so it may take its time in animationRoutine_.
 */
#include "story/acts/view/act_step_controller.h"

#include "base/log.h"
#include "map/view/acts/act_container_view.h"
#include "map/view/map_view.h"
#include "story/acts/act_director_model.h"
#include "story/acts/act_step_model.h"
#include "story/acts/view/act_camera_controller.h"

// The context is kept by reference and must outlive the controller.
BaseActStepController::BaseActStepController(BaseActStepModel& model, const ActStepContext& context)
    : context_(context), animationRoutine_(context.runner), step_(model) {}

void BaseActStepController::Initialize() {
  subscriptions_ += step_.OnSetupStarted.Subscribe([this] {
    // Before the hook, which may already read currentActView_.
    FindActContainerView();
    OnSetup();
    step_.ResolveVisualSetupComplete();
  });
  // Nothing is resolved here. An override has to reach CompleteExecution(), at once or at the end
  // of a routine, or the model is never told.
  subscriptions_ += step_.OnExecutionStarted.Subscribe([this] { OnExecutionStart(); });
  subscriptions_ += step_.OnExecutionComplete.Subscribe([this] {
    OnExecutionEnd();
    step_.ResolveVisualCleanUpComplete();
  });
  subscriptions_ += step_.OnFastForwardStarted.Subscribe([this] {
    // Looked up again, so a fast-forward does not depend on a setup having run for this act.
    FindActContainerView();
    OnFastForward();
    step_.ResolveVisualFastForward();
  });
  subscriptions_ += step_.OnAbandoned.Subscribe([this] {
    // Stopped first, so the routine cannot go on with a scene that the hook takes down.
    animationRoutine_.Stop();
    OnAbandoned();
  });
}

void BaseActStepController::CompleteExecution() { step_.ResolveVisualExecutionComplete(); }

Routine BaseActStepController::AnimateCamera(const ActCameraView* pivot) {
  if (!pivot) {
    LogError("Camera Pivot is not set correctly in act {}.", context_.director.CurrentActId());
    // Ends without a wait; the awaiting routine simply goes on.
    co_return;
  }
  step_.Allow(ActCameraController::kMoveSeconds);
  co_await context_.camera.AnimateCamera(*pivot);
}

void BaseActStepController::FindActContainerView() {
  const int actId = context_.director.CurrentActId();
  const ActType type = context_.director.CurrentActType();
  // Assigned even when nothing is found, so the container of an earlier act is not kept by
  // mistake.
  currentActView_ = context_.map.FindAct(ActId(actId), type);
  if (currentActView_) return;
  LogError("Container for act {} of type {} could not be found.", actId, NameOf(type));
}
