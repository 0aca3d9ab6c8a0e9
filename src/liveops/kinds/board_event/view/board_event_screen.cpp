/*
 * Fills the event's window with its texts and picture, keeps the time left up to date while it is
 * enabled, and asks to be closed as soon as it opens.
 */
#include "liveops/kinds/board_event/view/board_event_screen.h"

#include "liveops/visuals.h"
#include "toolkit/time_formatter.h"

void LiveOpsBoardEventInteractionController::SetupView(const LiveOpsVisualsDatabaseEntry& look,
                                                       BaseLiveOpsUIState*) {
  view_->SetTitleText(ValidateAndGetTranslation(texts_, event_.Title()));
  view_->SetDescriptionText(ValidateAndGetTranslation(texts_, event_.Description()));
  view_->SetBackgroundIllustration(look.backgroundSprite);
}

void LiveOpsBoardEventInteractionController::OnEnable() {
  listeners_ += event_.OnTimerUpdated.Subscribe([this] { ShowTime(); });
  listeners_ += view_->OnConfirmButtonClick().Subscribe([this] { RaiseOnClose(); });
  // The time is written once by hand, as the listener only acts on the next update.
  ShowTime();
  RaiseOnClose();
}

void LiveOpsBoardEventInteractionController::ShowTime() {
  view_->SetTimerText(times_.FormatLeft(event_.TimeToEnd()));
}
