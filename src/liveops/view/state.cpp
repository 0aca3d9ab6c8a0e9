/*
 * Holds what all states of an event's window share, and the start state that asks the player to
 * join. The public calls of the base guard the hooks of derived classes, so that OnEnable and
 * OnDisable run strictly in turn. The start state uses the view given to SetupView in all its
 * later steps, so SetupView comes first.
 */
#include "liveops/view/state.h"

#include <algorithm>

#include "liveops/calendar/date_notifier_model.h"
#include "liveops/live_ops_model.h"
#include "toolkit/localization_provider.h"
#include "toolkit/time_formatter.h"

void BaseLiveOpsStateUIController::EnableState() {
  // If the window has already enabled this controller, OnEnable is not run again, but
  // OnEnableState still is.
  Enable();
  OnEnableState();
}

void BaseLiveOpsStateUIController::DisableState() {
  Disable();
  OnDisableState();
}

void BaseLiveOpsStateUIController::Enable() {
  // The exchange returns the old value: the first call gets false and runs the hook, a second gets
  // true and does nothing. The flag is set before the hook runs.
  if (!std::exchange(isEnabled_, true)) OnEnable();
}

void BaseLiveOpsStateUIController::Disable() {
  if (std::exchange(isEnabled_, false)) OnDisable();
}

void BaseLiveOpsStateUIController::SetCanCloseUI(bool canClose) {
  // Raised on a change only. The flag starts as true, so a first call with true is silent.
  if (std::exchange(canCloseUI_, canClose) != canClose) OnCanCloseUIChanged.Raise();
}

void BaseLiveOpsStateUIController::RaiseOnClose() {
  // Noted before the event, so TakeCloseRequest finds it during the event and also when nobody
  // listens.
  isCloseRequested_ = true;
  OnClose.Raise();
}

LiveOpsStartUIController::LiveOpsStartUIController(LiveOpsModel& event,
                                                   const ILocalizationProvider& texts,
                                                   const TimeFormatter& times)
    : event_(event), texts_(texts), times_(times) {}

TimeSpan LiveOpsStartUIController::TimeToEnd() const { return event_->Schedule().TimeToEnd(); }

void LiveOpsStartUIController::SetupView(const LiveOpsVisualsDatabaseEntry& look,
                                         BaseLiveOpsUIState* view) {
  // The cast gives null for another type, and the next lines use the result, so the view must be
  // the one GetViewType names.
  view_ = dynamic_cast<LiveOpsStartUIState*>(view);
  const std::string& line = event_->GeneralSettings().description;
  view_->statusText->SetText(line.empty() ? texts_.GetTranslation("Main/liveops_status_started")
                                          : ValidateAndGetTranslation(texts_, line));
}

void LiveOpsStartUIController::SyncView() {
  // The end may already have passed: five seconds over is shown as zero, not as a negative time.
  const TimeSpan left = std::max(TimeSpan(), TimeToEnd());
  view_->timerText->SetText(
      LocalizedText(texts_, "Main/liveops_active_duration").Format(times_.Format(left)));
  view_->acceptButton->SetPriceText(texts_.GetTranslation("Main/liveops_participate_button"));
}

void LiveOpsStartUIController::OnEnable() {
  listeners_ += view_->acceptButton->OnClick.Subscribe([this] { event_->Participate(); });
  // Keeps the remaining time current while the state is enabled; OnDisable ends this together with
  // the button's subscription.
  listeners_ += event_->DateNotifier().OnTimePassed.Subscribe([this] { SyncView(); });
  view_->acceptButton->GetObject().SetActive(true);
}

void LiveOpsStartUIController::OnDisable() {
  listeners_.Cancel();
  view_->acceptButton->GetObject().SetActive(false);
}

void LiveOpsStartUIController::HandleClose() { event_->Participate(); }
