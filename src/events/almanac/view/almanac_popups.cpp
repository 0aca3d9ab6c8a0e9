/*
 * Runs the popups around the Almanac's month: the preview, the invitation to take part and the end
 * screen. The first two hand a screen and their own differences to a shared base. The end screen
 * is driven here: it opens when the event ends or when its turn comes in the queue, and closing it
 * makes the model grant the rewards and clear the past event.
 */
#include "events/almanac/view/almanac_popups.h"

#include "events/almanac/view/almanac_views.h"
#include "toolkit/localization_provider.h"
#include "ui/priority_trigger_manager.h"

TimedEventScreen& ZidezadePassEventPreviewUIController::CreateView() { return *view_.Value(); }

TimedEventScreen& ZidezadePassEventStartUIController::CreateView() {
  JoinBy(*view_.Value()->participateButton);
  // Gives up the turn that Join kept, once the book is closed.
  subscriptions_ += model_.OnRewardTrackClosed.Subscribe([this] { firstReading_ = {}; });
  return *view_.Value();
}

void ZidezadePassEventStartUIController::SyncView() {
  // A skin id without an entry leaves the screen as it is.
  if (const auto* skin = words_.skins.Find(model_.SkinId())) view_.Value()->SetupSkin(*skin);
}

// He reads the book before anything else greets him.
void ZidezadePassEventStartUIController::Join() {
  // Taken out of the screen before it closes, so that the turn lives on in this local.
  PriorityTurn turn = view_.Value()->TakeTurn();
  Close();
  model_.StartScreenParticipateButtonInteract();
  // If joining started no instance, the turn ends with this function and is not held for a book
  // that will not be closed.
  if (model_.IsInstanceActive()) firstReading_ = std::move(turn);
}

void ZidezadePassEventEndUIController::Initialize() {
  subscriptions_ += model_.OnEventEnded.Subscribe([this] { Enable(); });
  subscriptions_ +=
      trigger_.OnTriggered.Subscribe([this](PriorityTurn turn) { Enable(std::move(turn)); });
  // A past event that is already pending waits for its turn, while one that ends during play opens
  // at once through the handler above.
  if (model_.PastEvent()) queue_.RegisterTrigger(trigger_);
}

void ZidezadePassEventEndUIController::Enable(PriorityTurn turn) {
  if (!model_.PastEvent()) return;  // he was not in it
  if (!view_) {
    view_ = lazyView_.Value();
    subscriptions_ +=
        view_->OnClose.Subscribe([this] { model_.GrantRewardsAndClearPendingEvent(); });
    subscriptions_ += view_->confirmationButton->OnClick.Subscribe([this] {
      // Enable bars closing each time it opens the screen, so the button has to lift that before
      // Close.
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
  view_->confirmationText->SetText(texts_.GetTranslation(model_.PastEvent()->OwesAnything()
                                                             ? "Main/season_pass_end_button"
                                                             : "Main/season_pass_end_close"));
  view_->SetCanClose(false);
  view_->Open(std::move(turn));
}
