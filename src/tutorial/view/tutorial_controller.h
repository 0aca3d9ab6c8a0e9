/*
 * Declares the stage on which lessons run; it locks the controls and makes sub-steps out of one
 * Scope, which must outlive it.
 */
#pragma once

#include "tutorial/tutorial_sub_step.h"

class Scope;
class TutorialOverlay;
class TutorialUIManager;

// Gives the lessons the screens of a map.
class TutorialController final : public ITutorialStage {
 public:
  explicit TutorialController(Scope& screens);

  UIHold LockControls() override;
  std::shared_ptr<ITutorialSubStep> MakeSubStep(const TutorialSubStepSettings& settings) override;

 private:
  Scope& screens_;
  TutorialUIManager& ui_;
  TutorialOverlay& overlay_;
};
