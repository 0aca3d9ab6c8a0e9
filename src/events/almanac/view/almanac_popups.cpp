#include "events/almanac/view/almanac_popups.h"

#include "catalog/characters/emoji.h"
#include "events/almanac/view/almanac_views.h"
#include "events/almanac/view/season_timer.h"
#include "toolkit/localization_provider.h"
#include "toolkit/localized_text.h"
#include "toolkit/time_formatter.h"
#include "ui/priority_trigger_manager.h"

void ZidezadePassEventPreviewUIController::Initialize() {
  subscriptions_ += model_.OnDisplayPreviewScreen.Subscribe([this] { Enable(); });
  subscriptions_ += model_.OnEventInstanceUpdated.Subscribe([this] { Close(); });
  subscriptions_ += model_.OnEventSetAsPending.Subscribe([this] { Close(); });
  subscriptions_ += model_.OnEventTimeStepUpdated.Subscribe([this] {
    if (view_ && view_->IsOpen()) UpdateTimer();
  });
}

void ZidezadePassEventPreviewUIController::Enable() {
  if (!model_.IsEventInPreview()) return;
  if (!view_) view_ = lazyView_.Value();
  UpdateTimer();
  view_->Open();
}

void ZidezadePassEventPreviewUIController::Close() {
  if (view_ && view_->IsOpen()) view_->Close();
}

void ZidezadePassEventPreviewUIController::UpdateTimer() {
  const std::string left = times_.Format(model_.TimeSpans().timeToStart);
  view_->timerText->SetText(LocalizedText(texts_, "Main/event_start_timer")
                                .Format(EmojiInfo::ToEmojiTag(EmojiType::Clock, 1.5f), left));
}

void ZidezadePassEventStartUIController::Initialize() {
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
  if (model_.IsTutorialComplete() && IsWanted()) queue_.RegisterTrigger(trigger_);
}

bool ZidezadePassEventStartUIController::IsWanted() const {
  return model_.IsEventReady() && model_.CurrentEventStatus() == EventStatus::Pending;
}

void ZidezadePassEventStartUIController::Enable() {
  if (!IsWanted()) return;
  if (!view_) {
    view_ = lazyView_.Value();
    subscriptions_ += view_->OnClose.Subscribe([this] { turn_ = {}; });
    subscriptions_ += model_.OnRewardTrackClosed.Subscribe([this] { turn_ = {}; });
    subscriptions_ += view_->participateButton->OnClick.Subscribe([this] {
      if (!IsWanted()) return;
      PriorityTurn turn = std::move(turn_);  // he reads the book before anything else greets him
      view_->Close();
      model_.StartScreenParticipateButtonInteract();
      if (model_.IsInstanceActive()) turn_ = std::move(turn);
    });
  }
  UpdateTimer();
  view_->Open();
}

void ZidezadePassEventStartUIController::Close() {
  if (view_ && view_->IsOpen()) view_->Close();
}

void ZidezadePassEventStartUIController::UpdateTimer() {
  view_->timerText->SetText(SeasonTimer(model_, texts_, times_));
}

void ZidezadePassEventEndUIController::Initialize() {
  subscriptions_ += model_.OnEventEnded.Subscribe([this] { Enable(); });
  subscriptions_ += trigger_.OnTriggered.Subscribe([this](PriorityTurn turn) {
    if (!model_.PastEvent()) return;
    turn_ = std::move(turn);
    Enable();
  });
  if (model_.PastEvent()) queue_.RegisterTrigger(trigger_);
}

void ZidezadePassEventEndUIController::Enable() {
  if (!model_.PastEvent()) return;  // he was not in it
  if (!view_) {
    view_ = lazyView_.Value();
    subscriptions_ += view_->OnClose.Subscribe([this] { HandleClose(); });
    subscriptions_ += view_->confirmationButton->OnClick.Subscribe([this] {
      view_->SetCanClose(true);
      view_->Close();
    });
  }
  const bool isCompleted = model_.PastEvent()->hasCompleted;
  view_->Show(
      isCompleted,
      texts_.GetTranslation(isCompleted ? "Main/season_pass_completed" : "Main/season_pass_ended"),
      texts_.GetTranslation(isCompleted ? "Main/season_pass_completed_message"
                                        : "Main/season_pass_ended_message"));
  view_->SetCanClose(false);
  view_->Open();
}

void ZidezadePassEventEndUIController::HandleClose() {
  model_.GrantRewardsAndClearPendingEvent();
  turn_ = {};
}
