/*
 * Declares the step controller that plays a restoration. Its three hooks are called by the base
 * class on the events of the step's model, and the long part runs as a coroutine in the base's
 * animationRoutine_, which is stopped when the step is abandoned.
 */
#pragma once

#include "story/acts/view/act_step_controller.h"

class ActRestorationStepModel;
class ActRestorationView;
class IActRecords;
class ICloseableUIManager;
class RestorationCustomizationController;
class TransitionAnimationController;

// The moment in which a place changes: the camera flies there, the player may choose its look.
class ActRestorationStepController final : public BaseActStepController {
 public:
  ActRestorationStepController(ActRestorationStepModel& model, const ActStepContext& context,
                               const IActRecords& records, const ICloseableUIManager& screens,
                               RestorationCustomizationController& customization,
                               TransitionAnimationController& transition);

 private:
  void OnSetup() override;
  void OnExecutionStart() override;
  void OnFastForward() override;

  // Looked up anew at each call from currentActView_, which the base refreshes at setup and at
  // fast-forward.
  ActRestorationView* Restoration() const;  // null: the act has none
  Routine Restore(Ref<ActRestorationView> view);
  // Awaited inside Restore(), so the change of the place waits until the choice is confirmed.
  Routine LetPlayerChoose(ActRestorationView& view);

  ActRestorationStepModel& model_;
  const IActRecords& records_;
  const ICloseableUIManager& screens_;
  RestorationCustomizationController& customization_;
  TransitionAnimationController& transition_;
};
