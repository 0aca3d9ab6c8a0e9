/*
 * Steps through one conversation and tells its listeners by events when to open, show a line,
 * leave and close. Ending and closing are separate: OnDialogEnd asks the bubble to go, and
 * IsPlaying stays true until CloseDialog is called.
 */
#include "story/companion/companion_model.h"

#include <algorithm>

#include "analytics/story_events.h"
#include "base/log.h"

bool CompanionModel::StartDialog(int id) {
  const auto catalog = catalog_.Value();
  const auto dialog = std::ranges::find(catalog->settings, id, &CompanionSettings::id);
  if (dialog == catalog->settings.end()) {
    LogError("Unable to start Companion, chatId {} was not found.", id);
    return false;
  }
  // All state is set before the event, because a listener may ask for the first line while it is
  // being raised.
  dialog_ = *dialog;
  nextLine_ = 0;
  isPlaying_ = true;
  OnDialogStart.Raise(dialog_);
  StoryEvents::StartCompanion(analytics_, id);
  return true;
}

void CompanionModel::TryShowNextDialog() {
  if (nextLine_ >= dialog_.speechSettings.size()) return EndDialog(false);
  OnShow.Raise(dialog_.speechSettings[nextLine_++]);
}

void CompanionModel::SkipDialog(bool instantHide) {
  // Copied first: a listener may start another conversation and so replace dialog_.
  const int id = dialog_.id;
  OnDialogEnd.Raise(instantHide);
  StoryEvents::SkipCompanion(analytics_, id);
}

void CompanionModel::EndDialog(bool instantHide) {
  const int id = dialog_.id;
  OnDialogEnd.Raise(instantHide);
  StoryEvents::EndCompanion(analytics_, id);
}

void CompanionModel::CloseDialog() {
  // The flag falls before the event, so a second call raises nothing.
  if (std::exchange(isPlaying_, false)) OnDialogClose.Raise();
}
