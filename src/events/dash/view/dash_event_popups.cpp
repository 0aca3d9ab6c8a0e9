#include "events/dash/view/dash_event_popups.h"

#include "catalog/characters/emoji.h"
#include "events/dash/view/dash_event_views.h"
#include "toolkit/localization_provider.h"
#include "toolkit/localized_text.h"
#include "toolkit/time_formatter.h"
#include "ui/priority_trigger_manager.h"

std::string DashEventWords::TimeLeft(const BaseEventModel& event) const {
  const std::string clock = EmojiInfo::ToEmojiTag(EmojiType::Clock, 1.2f);
  return LocalizedText(texts, "Main/dash_event_timer")
      .Format(clock + times.Format(event.TimeSpans().timeToEnd));
}

void DashEventPreviewUIController::Initialize() {
  subscriptions_ += model_.OnDisplayPreviewScreen.Subscribe([this] { Enable(); });
  subscriptions_ += model_.OnEventInstanceUpdated.Subscribe([this] { Close(); });
  subscriptions_ += model_.OnEventSetAsPending.Subscribe([this] { Close(); });
  subscriptions_ += model_.OnEventTimeStepUpdated.Subscribe([this] {
    if (view_ && view_->IsOpen()) UpdateTimer();
  });
}

void DashEventPreviewUIController::Enable() {
  if (!model_.IsEventInPreview()) return;
  if (!view_) view_ = lazyView_.Value();
  view_->SetVisuals(DashEventModel::VisualsOf(model_.GetEventData()), words_.skins, words_.texts);
  UpdateTimer();
  view_->Open();
}

void DashEventPreviewUIController::Close() {
  if (view_ && view_->IsOpen()) view_->Close();
}

void DashEventPreviewUIController::UpdateTimer() {
  const std::string left = words_.times.Format(model_.TimeSpans().timeToStart);
  view_->timerText->SetText(LocalizedText(words_.texts, "Main/event_start_timer")
                                .Format(EmojiInfo::ToEmojiTag(EmojiType::Clock, 1.5f) + " ", left));
}

void DashEventStartUIController::Initialize() {
  subscriptions_ += model_.OnDisplayStartScreen.Subscribe([this] { Enable(); });
  subscriptions_ += model_.OnEventInstanceUpdated.Subscribe([this] { Close(); });
  subscriptions_ += model_.OnEventTimeStepUpdated.Subscribe([this] {
    if (view_ && view_->IsOpen()) UpdateTimer();
  });
  subscriptions_ += trigger_.OnTriggered.Subscribe([this](PriorityTurn turn) {
    if (!IsWanted()) return;  // he has joined meanwhile, or it is over: the next one's turn
    turn_ = std::move(turn);
    Enable();
  });
  if (IsWanted()) queue_.RegisterTrigger(trigger_);
}

bool DashEventStartUIController::IsWanted() const {
  return model_.IsEventReady() && model_.CurrentEventStatus() == EventStatus::Pending;
}

void DashEventStartUIController::Enable() {
  if (!IsWanted()) return;
  if (!view_) {
    view_ = lazyView_.Value();
    subscriptions_ += view_->OnClose.Subscribe([this] { turn_ = {}; });
    subscriptions_ += view_->acceptButton->OnClick.Subscribe([this] { Join(); });
    subscriptions_ += view_->rayCastBlocker->OnClick.Subscribe([this] { Join(); });
  }
  const DashEventVisuals& visuals = DashEventModel::VisualsOf(model_.GetEventData());
  view_->SetVisuals(visuals, words_.skins, words_.texts);
  view_->descriptionText->SetText(words_.texts.GetTranslation(visuals.descriptionText));
  UpdateTimer();
  view_->Open();
}

void DashEventStartUIController::Join() {
  if (!IsWanted()) return;
  view_->Close();
  model_.StartScreenParticipateButtonInteract();
}

void DashEventStartUIController::Close() {
  if (view_ && view_->IsOpen()) view_->Close();
}

void DashEventStartUIController::UpdateTimer() {
  view_->timerText->SetText(words_.TimeLeft(model_));
}
