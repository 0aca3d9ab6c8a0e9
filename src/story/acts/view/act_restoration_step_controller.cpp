/*
 * Shows how a place of the act changes. The base class finds the act's container and calls the
 * hooks; a normal run then goes through the Restore coroutine: camera, an optional choice by the
 * player, the change with its sparkles, and last the report to the model. A fast-forward skips
 * that and puts the final state in place at once. Both ways get their view from Restoration(),
 * which may be null, so each of them tests it first.
 */
#include "story/acts/view/act_restoration_step_controller.h"

#include "base/log.h"
#include "map/act_records.h"
#include "map/view/acts/act_container_view.h"
#include "map/view/acts/act_restoration_view.h"
#include "map/view/looks/restoration_customization_controller.h"
#include "story/acts/act_director_model.h"
#include "story/acts/act_step_kinds.h"
#include "story/acts/view/transition_animation_controller.h"
#include "ui/closeable_ui_manager.h"

namespace {

// Given to Allow() for the change itself. The camera flight before it announces its own time in
// AnimateCamera().
constexpr double kPlaceChangeSeconds = 1;

}  // namespace

ActRestorationStepController::ActRestorationStepController(
    ActRestorationStepModel& model, const ActStepContext& context, const IActRecords& records,
    const ICloseableUIManager& screens, RestorationCustomizationController& customization,
    TransitionAnimationController& transition)
    : BaseActStepController(model, context),
      model_(model),
      records_(records),
      screens_(screens),
      customization_(customization),
      transition_(transition) {}

// Logs a missing restoration but does not stop the step; the later hooks cope with null by
// themselves.
void ActRestorationStepController::OnSetup() {
  if (Restoration()) return;
  LogError("Act {} of type {} is trying to execute a non existent restoration",
           context_.director.CurrentActId(), NameOf(context_.director.CurrentActType()));
}

void ActRestorationStepController::OnExecutionStart() {
  // Resolved before the animation, so the model's own work can begin while the camera still flies.
  // The end is reported separately by EndRestorationAnimation(), which must therefore also be
  // called when there is nothing to restore.
  CompleteExecution();
  if (!Restoration()) return model_.EndRestorationAnimation();
  animationRoutine_.Start(Restore(Restoration()));
}

void ActRestorationStepController::OnFastForward() {
  ActRestorationView* view = Restoration();
  if (!view) return;
  // Empty when no option is on record; the view then goes to its final state without a selection.
  // A recorded option is applied before that state is activated.
  const std::optional<int> option = records_.GetSelectedRestorationOption(currentActView_->Id());
  if (option && view->HasCustomization()) view->SelectCustomizationOption(*option);
  view->ActivateFinalState();
}

ActRestorationView* ActRestorationStepController::Restoration() const {
  // The container is tested first, since it is empty when the map has none for this act.
  const bool restores = currentActView_ && currentActView_->HasRestoration();
  return restores ? currentActView_->RestorationView() : nullptr;
}

// The Ref is taken by value: it lives in the coroutine's frame and stays usable after each
// suspension, when the caller's temporary is long gone.
Routine ActRestorationStepController::Restore(Ref<ActRestorationView> view) {
  co_await AnimateCamera(&view->RestorationCameraPivot());
  // The player is asked when both agree: the step's settings want a choice and the view has
  // options to offer. Otherwise the change follows the camera directly.
  const bool asks = model_.Settings<ActRestorationSettings>().hasCustomization;
  if (asks && view->HasCustomization()) co_await LetPlayerChoose(*view);

  model_.Allow(kPlaceChangeSeconds);
  if (const Object* pivot = view->TransitionAnimationPivot()) transition_.PlayTransition(*pivot);
  co_await view->AnimateStateChange();
  // The sparkles may last longer than the state change, so the end is reported after both are
  // over.
  co_await Until([this] { return !transition_.IsPlaying(); });
  model_.EndRestorationAnimation();
}

Routine ActRestorationStepController::LetPlayerChoose(ActRestorationView& view) {
  // The chooser cannot be closed, and neither could a popup that it had found open.
  model_.WaitForPlayerWhile([this] { return screens_.AnyCloseableOpen(); });
  // The predicate above stays in force during this wait and the choice after it; it is taken off
  // at the end with nullptr.
  co_await Until([this] { return !screens_.AnyCloseableOpen(); });

  // Written by the handler through a reference. Both locals live in the coroutine's frame, and the
  // subscription, declared later, is destroyed before the flag.
  bool isConfirmed = false;
  const Subscription confirmed =
      customization_.OnCustomizationConfirmed.Subscribe([&](int) { isConfirmed = true; });
  // Shown after subscribing, so that a confirmation raised early would not be missed.
  customization_.ShowOptions(view, currentActView_->Id(), 0, false);
  co_await Until([&] { return isConfirmed; });
  model_.WaitForPlayerWhile(nullptr);
}
