/*
 * One base class holds the hooks that both cut-scene steps share, and two final classes differ in
 * which place they restore and how long the scene's view lives. The timeline step keeps it until
 * the act's clean-up, the cut-scene step only until its execution ends.
 */
#pragma once

#include "story/acts/view/act_step_controller.h"

class ActCutsceneAnimationStepModel;
class ActStageController;
class ActTimelineAnimationStepModel;
class BaseActRestorationView;
class TimelineAnimationController;

// Both kinds of cut-scene. A place that the scene restores is hidden while it plays.
class BaseActSceneStepController : public BaseActStepController {
 protected:
  BaseActSceneStepController(BaseActStepModel& model, const ActStepContext& context,
                             TimelineAnimationController& cutscenes);

  // Asked again in each hook and not stored, so the answer follows the current act view; without
  // such a view it is null too.
  virtual BaseActRestorationView* Restoration() const = 0;  // null: the scene restores nothing

  void OnSetup() override;
  void OnExecutionStart() override;
  void OnExecutionEnd() override;
  void OnFastForward() override;
  // Ends the scene, then runs OnExecutionEnd, so an override of that one takes part as well.
  void OnAbandoned() override;

  TimelineAnimationController& cutscenes_;

 private:
  BaseActStepModel& model_;
};

// The scene brings its own figures, and its last picture stays until the act is over.
class ActTimelineAnimationStepController final : public BaseActSceneStepController {
 public:
  ActTimelineAnimationStepController(ActTimelineAnimationStepModel& model,
                                     const ActStepContext& context,
                                     TimelineAnimationController& cutscenes,
                                     ActStageController& stage);

 private:
  BaseActRestorationView* Restoration() const override;
  void OnSetup() override;
  void OnFastForward() override;
  void OnActEndedCleanUp() override;
  void HidePeople();

  ActStageController& stage_;
  // True from HidePeople until the clean-up after the act.
  bool hidesPeople_ = false;
};

// Starts its own timeline in setup and destroys the view at the end of execution, also when the
// step is abandoned.
class ActCutsceneAnimationStepController final : public BaseActSceneStepController {
 public:
  ActCutsceneAnimationStepController(ActCutsceneAnimationStepModel& model,
                                     const ActStepContext& context,
                                     TimelineAnimationController& cutscenes);

 private:
  BaseActRestorationView* Restoration() const override;
  void OnSetup() override;
  void OnExecutionEnd() override;
};
