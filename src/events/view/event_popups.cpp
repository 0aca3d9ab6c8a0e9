/*
 * Holds what the popups of an event share: a display signal opens them, a new event instance
 * closes them, and the time text is refreshed only while they are open. Enable makes the view on
 * first use and fills it before opening. The preview also closes once the event is pending, and
 * the start popup can open by a queued trigger.
 */
#include "events/view/event_popups.h"

#include "catalog/characters/emoji.h"
#include "events/view/event_screen.h"
#include "events/view/event_words.h"
#include "platform/engine/input/button.h"
#include "toolkit/localized_text.h"
#include "toolkit/time_formatter.h"
#include "ui/priority_trigger_manager.h"

std::string EventWords::TimeToStart(const BaseEventModel& event) const {
  return LocalizedText(texts, "Main/event_start_timer")
      .Format(EmojiInfo::ToEmojiTag(EmojiType::Clock, 1.5f) + " ", times.Format(event.TimeLeft()));
}

void BaseEventPopupUIController::Initialize() {
  subscriptions_ += onDisplay_.Subscribe([this] { Enable(); });
  subscriptions_ += event_.OnEventInstanceUpdated.Subscribe([this] { Close(); });
  subscriptions_ += event_.OnEventTimeStepUpdated.Subscribe([this] {
    if (view_ && view_->IsOpen()) view_->timerText->SetText(TimeText());
  });
}

void BaseEventPopupUIController::Enable(PriorityTurn turn) {
  // Asked at the moment of opening, since a trigger's turn may come after the event has moved on.
  if (!IsWanted()) return;
  if (!view_) view_ = CreateView();
  SyncView();
  view_->timerText->SetText(TimeText());
  view_->Open(std::move(turn));
}

void BaseEventPopupUIController::Close() {
  if (view_ && view_->IsOpen()) view_->Close();
}

void BaseEventPreviewUIController::Initialize() {
  BaseEventPopupUIController::Initialize();
  subscriptions_ += event_.OnEventSetAsPending.Subscribe([this] { Close(); });
}

std::string BaseEventPreviewUIController::TimeText() const { return words_.TimeToStart(event_); }

void BaseEventStartUIController::Initialize() {
  BaseEventPopupUIController::Initialize();
  subscriptions_ +=
      trigger_.OnTriggered.Subscribe([this](PriorityTurn turn) { Enable(std::move(turn)); });
  // Registered after the subscription above, so that a turn given at once is not missed.
  if (MayGreet() && IsWanted()) queue_.RegisterTrigger(trigger_);
}

bool BaseEventStartUIController::IsWanted() const {
  return event_.IsEventReady() && event_.CurrentEventStatus() == EventStatus::Pending;
}

void BaseEventStartUIController::JoinBy(const Button& button) {
  subscriptions_ += button.OnClick.Subscribe([this] {
    // The popup may still be open when the event is no longer pending, so the tap checks again.
    if (IsWanted()) Join();
  });
}
