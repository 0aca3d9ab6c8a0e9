/*
 * Shows the prompts and carries the answers back. An activated model registers the trigger; when
 * its turn comes, Enable opens the popup, and Answer takes the first tap after the delay, runs
 * HandleAnswer and closes. HandleClosed follows from the view's close event. A no to the review
 * leads on to the feedback popup, which has no model or trigger of its own.
 */
#include "features/prompts/view/incentive_controllers.h"

#include <utility>

#include "analytics/prompt_events.h"
#include "catalog/characters/characters_sprite_database.h"
#include "features/prompts/incentive_model.h"
#include "options/addresses.h"
#include "options/game_global_settings.h"
#include "options/game_settings_model.h"
#include "toolkit/clocks.h"

void IncentiveController::Initialize() {
  subscriptions_ += model_.OnActivated.Subscribe([this] { trigger_.Register(); });
  subscriptions_ +=
      trigger_.OnTriggered.Subscribe([this](PriorityTurn turn) { Enable(std::move(turn)); });
  // Comes after the subscriptions, because the model raises its event within this call.
  if (model_.OpenOnStartEnabled()) model_.ActiveOnStartApp();
}

void IncentiveController::Enable(PriorityTurn turn) {
  // Created and subscribed once, so reopening doesn't double the handlers.
  if (!view_) {
    view_ = CreateView();
    subscriptions_ += view_->OnPositiveButtonClick.Subscribe([this] { Answer(true); });
    subscriptions_ += view_->OnNegativeButtonClick.Subscribe([this] { Answer(false); });
    subscriptions_ += view_->OnClose.Subscribe([this] {
      // Emptied before it is handled, so a close without an answer does nothing and an answer
      // counts once.
      const auto answer = std::exchange(answer_, std::nullopt);
      if (answer) HandleClosed(*answer);
    });
  }
  answer_.reset();
  // Locked until Answer unlocks it just before closing.
  view_->SetCanClose(false);
  view_->Open(std::move(turn));
  nextCloseTime_ = clock_.Time() + GameGlobalSettings::IncentivePopup::CLOSE_DELAY;
}

// Strictly later: opened at 12.0 with a delay of 1, a tap at 13.0 is still ignored.
bool IncentiveController::EnableClose() const { return clock_.Time() > nextCloseTime_; }

void IncentiveController::Answer(bool isYes) {
  // A further tap while the first answer waits for the close is dropped.
  if (!EnableClose() || answer_) return;
  answer_ = isYes;
  view_->SetCanClose(true);
  HandleAnswer(isYes);
  view_->Close();
}

NotificationIncentiveController::NotificationIncentiveController(
    NotificationIncentiveModel& model, const ILazy<Ref<NotificationUIView>>& view,
    const CharactersSpriteDatabase& portraits, IPriorityTriggerManager& queue,
    const ICloseableUIManager& screens, const ITimeProvider& clock, IAnalyticsManager& analytics)
    : IncentiveController(model, PriorityTriggerType::Notification, queue, screens, clock),
      model_(model),
      lazyView_(view),
      portraits_(portraits),
      analytics_(analytics) {}

GenericTwoButtonsPopupUIView& NotificationIncentiveController::CreateView() {
  NotificationUIView& view = *lazyView_.Value();
  view.SetPortraitSprite(
      portraits_.GetSpecialUsagePortrait(SpecialCharacterReactionUsage::NotificationIncentive));
  return view;
}

void NotificationIncentiveController::HandleAnswer(bool isYes) {
  PromptEvents::NotificationPopup(analytics_, isYes);
  // Runs before the popup is told to close, so a yes asks for the permission first.
  isYes ? model_.NotificationAccepted() : model_.NotificationRefused();
}

void FeedbackIncentiveController::Enable(PriorityTurn turn) {
  if (addresses_.supportMail.empty()) return;  // nobody would read it
  if (!view_) SetupView();
  view_->Open(std::move(turn));
}

void FeedbackIncentiveController::SetupView() {
  view_ = lazyView_.Value();
  view_->SetPortraitSprite(
      portraits_.GetSpecialUsagePortrait(SpecialCharacterReactionUsage::FeedbackIncentive));
  subscriptions_ += view_->OnPositiveButtonClick.Subscribe([this] { Answer(true); });
  subscriptions_ += view_->OnNegativeButtonClick.Subscribe([this] { Answer(false); });
}

void FeedbackIncentiveController::Answer(bool isYes) {
  // Drops a second tap that arrives after the first has closed the popup.
  if (!view_->IsOpen()) return;
  PromptEvents::FeedbackPopup(analytics_, isYes);
  if (isYes) settings_.SendFeedback();
  view_->Close();
}

ReviewIncentiveController::ReviewIncentiveController(
    ReviewIncentiveModel& model, FeedbackIncentiveController& feedback,
    const ILazy<Ref<ReviewIncentiveUIView>>& view, IPriorityTriggerManager& queue,
    const ICloseableUIManager& screens, const ITimeProvider& clock, IAnalyticsManager& analytics)
    : IncentiveController(model, PriorityTriggerType::Review, queue, screens, clock),
      model_(model),
      feedback_(feedback),
      lazyView_(view),
      analytics_(analytics) {}

void ReviewIncentiveController::HandleAnswer(bool isYes) {
  PromptEvents::ReviewPopup(analytics_, isYes);
}

void ReviewIncentiveController::HandleClosed(bool isYes) {
  // Noted before the store or the feedback opens, so the review counts as answered whatever
  // happens there.
  model_.PopupClosed();
  // The review popup's turn is passed on, so the feedback needs no new place in the queue.
  isYes ? model_.OpenInAppReview() : feedback_.Enable(lazyView_.Value()->TakeTurn());
}
