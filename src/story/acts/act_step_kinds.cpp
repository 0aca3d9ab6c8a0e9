/*
 * Connects steps to the managers that do their work. At setup a step subscribes to the manager's
 * end event, and the work starts only in OnExecute, after the controller has answered the opening.
 * Where a start can report failure, the step ends itself at once, because no end event would
 * follow.
 */
#include "story/acts/act_step_kinds.h"

#include "quests/quest_rewards_delivery.h"
#include "story/animatics/animatic_manager_model.h"
#include "story/companion/companion_model.h"
#include "story/cutscenes/timeline_animation_manager_model.h"
#include "story/lesson_player.h"
#include "story/threads/sms_manager_model.h"

void ActAnimaticStepModel::OnInitialize() { EndAt(animatics_.OnAnimaticEnd); }

void ActAnimaticStepModel::OnExecute() {
  animatics_.StartAnimatic(Settings<ActAnimaticSettings>());
}

void ActSMSStepModel::OnInitialize() { EndAt(threads_.OnDialogClose); }

void ActSMSStepModel::OnExecute() {
  if (!threads_.StartDialog(Settings<ActSMSSettings>().smsId)) End();
}

void ActTimelineAnimationStepModel::OnInitialize() { EndAt(cutscenes_.OnAnimationEnd); }

void ActTimelineAnimationStepModel::OnExecute() {
  cutscenes_.StartAnimation(Settings<ActTimelineAnimationSettings>());
}

// Runs instead of setup and execution, so no end is subscribed; the controller's
// ResolveVisualFastForward finishes the step.
void ActTimelineAnimationStepModel::OnFastForward() {
  cutscenes_.RecoverAnimation(Settings<ActTimelineAnimationSettings>());
}

void ActTutorialStepModel::OnInitialize() {
  OnTutorialStarted.Raise();
  EndAt(lessons_.OnTutorialEnd);
}

void ActTutorialStepModel::OnExecute() {
  rewards_.DeliverAtOnce();
  // Has to return before the next line: End clears the player's turn, and setting it afterwards
  // would leave it behind on a closed step.
  if (!lessons_.StartTutorial(Settings<ActTutorialSettings>().tutorialId)) return End();
  // True for the whole lesson, so the director's time limit does not cut it short; the clean-up
  // removes it.
  WaitForPlayerWhile([] { return true; });
}

void ActNewDayTransitionStepModel::OnInitialize() { EndAt(animatics_.OnAnimaticEnd); }

void ActNewDayTransitionStepModel::OnExecute() {
  animatics_.StartDayTransition(Settings<ActNewDayTransitionSettings>().day);
}

void ActCompanionStepModel::OnInitialize() { EndAt(companion_.OnDialogClose); }

void ActCompanionStepModel::OnExecute() {
  if (!companion_.StartDialog(Settings<ActCompanionSettings>().companionId)) End();
}

void ActCutsceneAnimationStepModel::OnInitialize() { EndAt(cutscenes_.OnAnimationEnd); }
