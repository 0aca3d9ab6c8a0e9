/*
 * Keeps the state of a cut-scene: whose settings apply, which conversation comes next, and how
 * many holds keep it paused. It plays nothing itself but raises events for the code that does.
 * Conversations run in the companion model, whose start and close events come back here to take
 * and release a hold.
 */
#include "story/cutscenes/timeline_animation_manager_model.h"

#include "analytics/story_events.h"
#include "base/log.h"
#include "story/companion/companion_model.h"

void TimelineAnimationManagerModel::Initialize() {
  subscriptions_ += companion_.OnDialogStart.Subscribe(
      [this](const CompanionSettings& dialog) { HandleDialogStart(dialog); });
  subscriptions_ += companion_.OnDialogClose.Subscribe([this] { HandleDialogClose(); });
}

void TimelineAnimationManagerModel::StartAnimation(const ActTimelineAnimationSettings& settings) {
  // Stored before the event, since listeners ask IsSkippable while it is raised.
  settings_ = settings;
  nextDialog_ = 0;
  StoryEvents::CutsceneStarted(analytics_, settings.timelineId);
  OnAnimationStart.Raise(settings.timelineId);
}

void TimelineAnimationManagerModel::RecoverAnimation(const ActTimelineAnimationSettings& settings) {
  settings_ = settings;
  nextDialog_ = 0;
  // Unlike a normal start, this reports nothing to analytics.
  OnRecoverAnimation.Raise(settings.timelineId);
}

void TimelineAnimationManagerModel::EndAnimation() {
  // Closed first, so the bubble's hold is gone and OnDialogEnd has been raised before listeners
  // hear of the end.
  companion_.CloseDialog();
  OnAnimationEnd.Raise();
}

void TimelineAnimationManagerModel::SkipCutscene() {
  if (settings_) StoryEvents::SkipCutscene(analytics_, settings_->timelineId);
}

bool TimelineAnimationManagerModel::StartNextDialog() {
  if (settings_ && nextDialog_ < settings_->dialogIds.size()) {
    // The index moves on even if the conversation cannot start, so the next call tries the one
    // after it.
    return companion_.StartDialog(settings_->dialogIds[nextDialog_++]);
  }
  LogError("All dialogs from the timeline of Id {} have already been played.",
           settings_ ? settings_->timelineId : 0);
  return false;
}

void TimelineAnimationManagerModel::PauseUntilDialogEnd() {
  // Makes the scene wait for a bubble that did not pause it at its start. If that bubble already
  // holds a pause, the new one is taken before the old is released, so the count never touches
  // zero.
  if (companion_.IsPlaying()) dialogPause_ = Pause();
}

UIHold TimelineAnimationManagerModel::Pause() {
  // Only the first hold pauses and only the last one resumes. With a popup and a bubble the count
  // is 2; closing the popup leaves 1, and the scene stays still.
  if (++pauses_ == 1) OnAnimationPause.Raise();
  return UIHold([this] {
    if (--pauses_ == 0) OnAnimationResume.Raise();
  });
}

void TimelineAnimationManagerModel::HandleDialogStart(const CompanionSettings& dialog) {
  // An empty hold replaces any earlier one without adding to the count.
  dialogPause_ = dialog.DialogPausesAnimation() ? Pause() : UIHold();
  OnDialogStart.Raise();
}

void TimelineAnimationManagerModel::HandleDialogClose() {
  dialogPause_ = {};
  OnDialogEnd.Raise();
}
