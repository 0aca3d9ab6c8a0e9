/*
 * Keeps the captions of the running animatic and announces its start and end. The start loads the
 * dialog's pages; StartNextDialog() then translates one page per call and raises an event, upon
 * which listeners read CurrentDialogTerms().
 */
#include "story/animatics/animatic_manager_model.h"

#include "analytics/story_events.h"
#include "base/log.h"
#include "options/game_global_settings.h"
#include "story/acts/act_step_settings.h"
#include "toolkit/localization_provider.h"

void AnimaticManagerModel::StartAnimatic(const ActAnimaticSettings& settings) {
  const auto catalog = dialogs_.Value();
  const DialogSettings* dialog = catalog->Find(settings.dialogId);
  // An unknown dialog gives no pages: the animatic still starts, but without captions.
  pages_ = dialog ? dialog->animatics : std::vector<DialogAnimaticSettings>();
  nextPage_ = 0;
  currentAnimaticId_ = settings.animaticId;
  // Raised after the pages and the index are set, because a listener may ask for the first caption
  // while this call is still running, as AnimaticController does.
  OnAnimaticStart.Raise(currentAnimaticId_);
  if (currentAnimaticId_ == GameGlobalSettings::IntroCutscene::INTRO_CUTSCENE_ANIMATIC_ID)
    StoryEvents::IntroCutsceneStart(analytics_);
}

void AnimaticManagerModel::EndAnimatic() {
  pages_.clear();
  OnAnimaticEnd.Raise();
  if (currentAnimaticId_ == GameGlobalSettings::IntroCutscene::INTRO_CUTSCENE_ANIMATIC_ID)
    StoryEvents::IntroCutsceneEnd(analytics_);
}

bool AnimaticManagerModel::StartNextDialog() {
  // With two pages the first two calls can succeed and the third returns false.
  if (nextPage_ >= pages_.size()) return false;
  terms_.clear();
  // The index moves on before the terms are read, so a page that fails is not tried again. Its
  // failure also skips the event below.
  for (const DialogAnimaticTextSettings& term : pages_[nextPage_++].terms) {
    if (terms_.Add(term.textStyle, texts_.GetTranslation(term.text))) continue;
    LogError("A picture of animatic {} has two captions of the style {}.", currentAnimaticId_,
             NameOf(term.textStyle));
    return false;
  }
  OnDialogTermChanged.Raise();
  return true;
}
