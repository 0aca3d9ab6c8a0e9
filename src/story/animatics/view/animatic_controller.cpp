/*
 * Plays the animatic that the model announces and keeps its captions in step with the timeline.
 * The view tells when a caption may be due; the controller asks the model for the pages not yet
 * shown, and the model's event brings the texts back to the view. The end of the timeline, an
 * abandoned step and a failed start all lead to EndAnimatic(). The quit popup pauses and resumes
 * the timeline.
 */
#include "story/animatics/view/animatic_controller.h"

#include "base/log.h"
#include "hud/view/popups/close_game_popup.h"
#include "story/animatics/animatic_manager_model.h"
#include "story/animatics/view/animatic_view.h"

void AnimaticController::Initialize() {
  subscriptions_ += model_.OnAnimaticStart.Subscribe([this](int id) { HandleAnimaticStart(id); });
  subscriptions_ += model_.OnDialogTermChanged.Subscribe([this] { SetDialogTerms(); });
  subscriptions_ += quitPopup_.OnOpen.Subscribe([this] { SetPaused(true); });
  subscriptions_ += quitPopup_.OnClose.Subscribe([this] { SetPaused(false); });
}

double AnimaticController::Length() const {
  // Gives 0 when nothing plays, and tests IsValueCreated() so that a mere question does not create
  // the view.
  return isPlaying_ && view_.IsValueCreated() ? view_.Value()->Length() : 0;
}

void AnimaticController::EndAnimatic() {
  // Makes the end happen once, however many callers arrive: a second call finds the flag already
  // false, and the model does not announce the end again.
  if (!std::exchange(isPlaying_, false)) return;
  if (view_.IsValueCreated()) View().Hide();
  model_.EndAnimatic();
}

AnimaticView& AnimaticController::View() {
  // The events are wired when the view is first needed, and once for that view, so a click is not
  // handled twice.
  if (!view_.IsValueCreated()) {
    AnimaticView& view = *view_.Value();
    subscriptions_ += view.OnCaptionDue.Subscribe([this] { CatchUpWithCaptions(); });
    subscriptions_ += view.OnAnimaticEnd.Subscribe([this] { EndAnimatic(); });
    // Skipping stops the timeline and does not call EndAnimatic() itself; the view reports the end
    // when the timeline is over.
    subscriptions_ += view.OnSkipButtonClick().Subscribe([&view] { view.Stop(); });
    subscriptions_ += view.OnNextButtonClick().Subscribe([&view] {
      if (!view.SkipToNextFrame()) view.Stop();
    });
  }
  return *view_.Value();
}

void AnimaticController::HandleAnimaticStart(int animaticId) {
  // Set before playing is tried, since EndAnimatic() does nothing without it and a failed start
  // has to be announced as ended.
  isPlaying_ = true;
  captionsShown_ = 0;
  const std::string* timeline = timelines_.TryGet(animaticId);
  if (!timeline) LogError("Animatic with id {} was not found.", animaticId);
  if (!timeline || !View().PlayAnimatic(*timeline)) return EndAnimatic();
  // The popup may have been opened before the animatic began; the remembered pause is applied to
  // the new timeline here.
  View().SetPaused(isPaused_);
}

void AnimaticController::SetPaused(bool isPaused) {
  isPaused_ = isPaused;
  if (isPlaying_) View().SetPaused(isPaused);
}

// By the time of the story, so that neither a quick tap nor a slow frame shifts the captions.
void AnimaticController::CatchUpWithCaptions() {
  // If three captions have begun and one was shown, this asks for two pages in a row and the text
  // of the last remains. The count rises even when the model has no page left, so it keeps pace
  // with the timeline.
  for (; captionsShown_ < View().CaptionsBegun(); ++captionsShown_) model_.StartNextDialog();
}

void AnimaticController::SetDialogTerms() {
  // A new page need not have the same styles as the last; without this a style it lacks would keep
  // its old text.
  View().ClearDialogTexts();
  for (const auto& [style, text] : model_.CurrentDialogTerms()) {
    View().SetDialogTextByStyle(style, text);
  }
}
