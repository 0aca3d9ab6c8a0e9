/*
 * Fills the preview and start popups from the model's current event data. Each view comes from a
 * lazy handle, and both popups turn the event data into visuals before handing them to the view
 * with the skins and texts. Joining from the start popup closes it first and then tells the model.
 */
#include "events/dash/view/dash_event_popups.h"

#include "catalog/characters/emoji.h"
#include "events/dash/view/dash_event_views.h"
#include "toolkit/localization_provider.h"
#include "toolkit/localized_text.h"
#include "toolkit/time_formatter.h"

std::string DashEventWords::TimeLeft(const BaseEventModel& event) const {
  // The clock tag and the time go into the localized line as one argument, so a translation can
  // only place them together.
  const std::string clock = EmojiInfo::ToEmojiTag(EmojiType::Clock, 1.2f);
  return LocalizedText(texts, "Main/dash_event_timer")
      .Format(clock + times.Format(event.TimeLeft()));
}

TimedEventScreen& DashEventPreviewUIController::CreateView() { return *view_.Value(); }

void DashEventPreviewUIController::SyncView() {
  view_.Value()->SetVisuals(DashEventModel::VisualsOf(model_.GetEventData()), words_.skins,
                            words_.texts);
}

TimedEventScreen& DashEventStartUIController::CreateView() {
  JoinBy(*view_.Value()->acceptButton);
  JoinBy(*view_.Value()->rayCastBlocker);
  return *view_.Value();
}

void DashEventStartUIController::SyncView() {
  const DashEventVisuals& visuals = DashEventModel::VisualsOf(model_.GetEventData());
  // An unknown skin leaves the popup as it was, so the description is skipped too and can't end up
  // under another look's title.
  if (!view_.Value()->SetVisuals(visuals, words_.skins, words_.texts)) return;
  view_.Value()->descriptionText->SetText(FindTranslation(words_.texts, visuals.descriptionText));
}

void DashEventStartUIController::Join() {
  Close();
  model_.StartScreenParticipateButtonInteract();
}
