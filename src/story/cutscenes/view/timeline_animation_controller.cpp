/*
 * Creates the view of a cut-scene from a template, plays it over the map and passes its signals
 * on. Timeline messages start conversations or pauses in the model, and the model's pause and
 * dialog events steer the view in return. Two sets of subscriptions keep this apart: one lasts as
 * long as the controller, the other only while a scene plays. Whether a scene ends by itself, by a
 * skip or for lack of a template, it goes through EndAnimation.
 */
#include "story/cutscenes/view/timeline_animation_controller.h"

#include "base/log.h"
#include "camera/camera_drag.h"
#include "camera/camera_manager.h"
#include "hud/view/popups/close_game_popup.h"
#include "map/view/map_view.h"
#include "story/cutscenes/timeline_animation_manager_model.h"
#include "story/cutscenes/view/timeline_animation_view.h"

namespace {

// Id 12 gives TimelineAnimations/TimelineAnimation_12.
std::string TemplateOfCutscene(int timelineId) {
  return fmt::format("TimelineAnimations/TimelineAnimation_{}", timelineId);
}

}  // namespace

TimelineAnimationController::TimelineAnimationController(
    TimelineAnimationManagerModel& model, ICameraManager& cameras,
    const CloseGamePopupUIController& quitPopup, Templates& templates, MapView& map)
    : model_(model), cameras_(cameras), quitPopup_(quitPopup), templates_(templates), map_(map) {}

void TimelineAnimationController::Initialize() {
  subscriptions_ += model_.OnAnimationStart.Subscribe([this](int id) { StartById(id); });
  subscriptions_ += model_.OnRecoverAnimation.Subscribe([this](int id) { RecoverById(id); });
  // The popup may be open before a scene begins.
  subscriptions_ += quitPopup_.OnOpen.Subscribe([this] { quitPause_ = model_.Pause(); });
  subscriptions_ += quitPopup_.OnClose.Subscribe([this] { quitPause_ = {}; });
}

void TimelineAnimationController::StartTimeline(const std::string& sceneTemplate) {
  if (!templates_.Has(sceneTemplate)) {
    LogError("Could not play timeline because it is null.");
    // The end is reported even though nothing played, so whoever waits for it can go on.
    return EndAnimation();
  }
  Play(CreateView(sceneTemplate), false);
}

void TimelineAnimationController::EndAnimation() {
  // Has to come first: closing a bubble in the model raises OnDialogEnd and may raise
  // OnAnimationResume, and a listener still connected would show the skip button again.
  StopPlaying();
  model_.EndAnimation();
}

void TimelineAnimationController::DestroyView() {
  // Before the object goes, because StopPlaying still uses the view.
  StopPlaying();
  if (view_) view_->GetObject().Destroy();
}

double TimelineAnimationController::Length() const { return view_ ? view_->Length() : 0; }

bool TimelineAnimationController::IsPaused() const { return model_.IsPaused(); }

void TimelineAnimationController::StartById(int timelineId) {
  // As with StartTimeline, a missing scene ends at once instead of leaving the model waiting.
  if (!HasScene(timelineId)) return EndAnimation();
  Play(CreateView(TemplateOfCutscene(timelineId)), model_.IsSkippable());
}

void TimelineAnimationController::RecoverById(int timelineId) {
  // Nothing was started here, so there is no end to report.
  if (!HasScene(timelineId)) return;
  TimelineAnimationView& view = CreateView(TemplateOfCutscene(timelineId));
  view.SetSkipButtonActive(false);
  // Played and moved straight to its end to get the last picture. No listeners are connected, so
  // the timeline's messages open no bubbles, and the camera is left alone.
  view.PlayAnimation();
  view.SkipAnimation();
}

bool TimelineAnimationController::HasScene(int timelineId) const {
  if (templates_.Has(TemplateOfCutscene(timelineId))) return true;
  LogError("Timeline with id {} was not found", timelineId);
  return false;
}

TimelineAnimationView& TimelineAnimationController::CreateView(const std::string& sceneTemplate) {
  // Removes the scene before it, and stops it if it still plays, but does not tell the model that
  // it ended.
  DestroyView();
  view_ = templates_.Create<TimelineAnimationView>(sceneTemplate, map_.GetObject());
  return *view_;
}

void TimelineAnimationController::Play(TimelineAnimationView& view, bool isSkippable) {
  isPlaying_ = true;
  // Connected before the timeline starts, so a message at its very beginning is not lost.
  ListenWhilePlaying(view, isSkippable);
  whilePlaying_ += view.PlayAnimation().OnOver().Subscribe([this] { EndAnimation(); });
  // The model may have been paused before this scene began. OnAnimationPause is raised only by the
  // first hold, so that state must be read here.
  view.SetPaused(model_.IsPaused());
  view.SetSkipButtonActive(isSkippable);

  cameras_.WorldCamera().SetZoom(view.CameraZoom());
  cameras_.WorldCamera().FollowTarget(view.CameraPivot(), 0);
}

void TimelineAnimationController::ListenWhilePlaying(TimelineAnimationView& view,
                                                     bool isSkippable) {
  whilePlaying_ += view.OnPlayableEventRaised().Subscribe([this] { model_.StartNextDialog(); });
  whilePlaying_ +=
      view.OnPlayablePauseEventRaised().Subscribe([this] { model_.PauseUntilDialogEnd(); });
  // Hidden before the skip is reported, so that a second tap cannot report it again. The jump goes
  // to the end of the timeline, and the listener set in Play does the closing.
  whilePlaying_ += view.OnSkipButtonClick().Subscribe([this] {
    view_->SetSkipButtonActive(false);
    model_.SkipCutscene();
    view_->SkipAnimation();
  });
  whilePlaying_ += model_.OnAnimationPause.Subscribe([this] { view_->SetPaused(true); });
  whilePlaying_ += model_.OnAnimationResume.Subscribe([this] { view_->SetPaused(false); });
  // There is no skipping of the scene while a bubble is open. Afterwards the button returns only
  // if the scene was skippable, which is why that value is captured.
  whilePlaying_ += model_.OnDialogStart.Subscribe([this] { view_->SetSkipButtonActive(false); });
  whilePlaying_ += model_.OnDialogEnd.Subscribe(
      [this, isSkippable] { view_->SetSkipButtonActive(isSkippable); });
}

void TimelineAnimationController::StopPlaying() {
  // Both EndAnimation and DestroyView come through here, so the second call does nothing. A
  // recovered scene was never marked as playing, and the camera is not touched for it.
  if (!std::exchange(isPlaying_, false)) return;
  whilePlaying_.Drop();
  view_->SetSkipButtonActive(false);
  cameras_.WorldCamera().StopAnimating();
}
