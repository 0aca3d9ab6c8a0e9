/*
 * Keeps a half hour screen's countdown current while it is enabled, and turns its button into
 * closing the screen and opening the board.
 */
#include "liveops/kinds/half_hours/view/half_hour_screens.h"

#include "liveops/live_ops_model.h"
#include "toolkit/time_formatter.h"
#include "ui/hud_button_model.h"

template <class TView>
void LiveOpsHalfHourController<TView>::SyncView() {
  this->view_->timerText->SetText(times_.FormatLeft(event_.TimeToEnd()));
}

template <class TView>
void LiveOpsHalfHourController<TView>::OnEnable() {
  listeners_ += event_.OnTimerUpdated.Subscribe([this] { SyncView(); });
  listeners_ += this->view_->OnConfirmButtonClick().Subscribe([this] {
    // The screen asks to be closed first, and only then is the board opened.
    this->RaiseOnClose();
    board_.Open();
  });
}

// The template's bodies are in a source file, so each view type in use has to be instantiated here
// or linking fails.
template class LiveOpsHalfHourController<LiveOpsChestRushInteractionUIView>;
template class LiveOpsHalfHourController<LiveOpsEnergyManiaInteractionUIView>;

void LiveOpsEnergyManiaInteractionController::OnEnable() {
  LiveOpsHalfHourController::OnEnable();
  introduction_.Initialize();
}

LiveOpsHalfHourStartUIController::LiveOpsHalfHourStartUIController(
    LiveOpsModel& event, const ILocalizationProvider& texts, const TimeFormatter& times)
    : LiveOpsStartUIController(event, texts, times),
      interaction_(dynamic_cast<const LiveOpsHalfHourInteractionModel&>(event.Interaction())) {}
