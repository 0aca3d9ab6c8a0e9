/*
 * Turns a thread of the catalog into a flat list of bubbles and hands them out one at a time
 * through events. StartDialog builds the whole list, ShowNext walks along it, and closing or
 * skipping raises the same event but reports a different one to the analytics.
 */
#include "story/threads/sms_manager_model.h"

#include <algorithm>

#include "analytics/story_events.h"
#include "base/log.h"
#include "toolkit/localization_provider.h"

bool SMSManagerModel::StartDialog(int chatId) {
  const auto catalog = catalog_.Value();
  const auto thread = std::ranges::find(catalog->sms, chatId, &SMSSettings::chatId);
  if (thread == catalog->sms.end()) {
    LogError("Unable to start SMS, chatId {} was not found.", chatId);
    return false;
  }

  // An unknown id has returned by now, so a failed start leaves the former thread untouched.
  bubbles_.clear();
  for (const SMSMessageSettings& line : thread->messages) {
    bubbles_.push_back(ConfigOf(line));
    // The picture takes a place of its own: two lines, one with a picture, make three bubbles, and
    // the fourth ShowNext raises OnDialogEnd.
    if (line.imageAfter) bubbles_.push_back(SMSImageConfig{*line.imageAfter});
  }
  nextBubble_ = 0;
  currentSMSId_ = chatId;
  OnDialogStart.Raise(chatId);
  StoryEvents::StartSMS(analytics_, chatId);
  return true;
}

void SMSManagerModel::ShowNext() {
  if (nextBubble_ >= bubbles_.size()) return OnDialogEnd.Raise();
  OnDialogUpdated.Raise(bubbles_[nextBubble_++]);
}

void SMSManagerModel::TriggerDialogClose() {
  // Copied before the event, since a listener may start another thread and so change
  // currentSMSId_.
  const int chatId = currentSMSId_;
  OnDialogClose.Raise();
  StoryEvents::EndSMS(analytics_, chatId);
}

void SMSManagerModel::TriggerDialogSkip() {
  const int chatId = currentSMSId_;
  OnDialogClose.Raise();
  StoryEvents::SkipSMS(analytics_, chatId);
}

SMSMessageConfig SMSManagerModel::ConfigOf(const SMSMessageSettings& line) const {
  return {.text = texts_.GetTranslation(line.term),
          .characterName = texts_.GetTranslation(line.alias),
          .character = characters_.Get(line.character),
          .reaction = reactions_.Get(line.reaction),
          .isShadowPortrait = line.isShadowPortrait,
          .emoji = line.Emoji(),
          .bubbleType = line.bubbleType};
}
