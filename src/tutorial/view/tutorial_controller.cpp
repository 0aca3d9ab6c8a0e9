/*
 * Ties the lessons to the screens of a map: it locks the controls for a lesson and makes each
 * sub-step from its settings, finding what both need in one Scope.
 */
#include "tutorial/view/tutorial_controller.h"

#include "base/scope.h"
#include "items/collectibles/infinite_energy.h"
#include "tutorial/view/sub_steps/sub_step_kinds.h"
#include "tutorial/view/tutorial_overlay.h"
#include "tutorial/view/tutorial_ui_manager.h"

TutorialController::TutorialController(Scope& screens)
    : screens_(screens),
      ui_(screens.Get<TutorialUIManager>()),
      overlay_(screens.Get<TutorialOverlay>()) {}

// While he learns he cannot tap as he likes, so that his tea waits.
UIHold TutorialController::LockControls() {
  UIHold tea = screens_.Get<IInfiniteEnergyModel>().KeepWarm();
  // On release the kept highlight goes first, then the locks. The tea is not named in the body: it
  // is held by the closure and ends with it.
  return UIHold([this, locks = std::make_shared<UIHold>(ui_.LockControls()),
                 tea = std::make_shared<UIHold>(std::move(tea))] {
    overlay_.HideKeptHighlight();
    *locks = {};
  });
}

std::shared_ptr<ITutorialSubStep> TutorialController::MakeSubStep(
    const TutorialSubStepSettings& settings) {
  return MakeTutorialSubStep(settings, screens_);
}
