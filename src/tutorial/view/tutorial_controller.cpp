#include "tutorial/view/tutorial_controller.h"

#include "base/scope.h"
#include "tutorial/view/sub_steps/sub_step_kinds.h"
#include "tutorial/view/tutorial_overlay.h"
#include "tutorial/view/tutorial_ui_manager.h"

TutorialController::TutorialController(Scope& screens)
    : screens_(screens),
      ui_(screens.Get<TutorialUIManager>()),
      overlay_(screens.Get<TutorialOverlay>()) {}

UIHold TutorialController::LockControls() {
  return UIHold([this, locks = std::make_shared<UIHold>(ui_.LockControls())] {
    overlay_.HideKeptHighlight();
    *locks = {};
  });
}

std::shared_ptr<ITutorialSubStep> TutorialController::MakeSubStep(
    const TutorialSubStepSettings& settings) {
  return MakeTutorialSubStep(settings, screens_);
}
