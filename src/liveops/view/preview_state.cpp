/*
 * Fills the preview state of the event window with a countdown to the start and a button that asks
 * to close it. SetupView must come first, as the other methods use the view it stores.
 */
#include "liveops/view/preview_state.h"

#include <algorithm>

#include "liveops/calendar/date_notifier_model.h"
#include "liveops/live_ops_model.h"
#include "toolkit/localization_provider.h"
#include "toolkit/time_formatter.h"

void LiveOpsPreviewUIController::SetupView(const LiveOpsVisualsDatabaseEntry& look,
                                           BaseLiveOpsUIState* view) {
  view_ = dynamic_cast<LiveOpsPreviewUIState*>(view);
  view_->statusText->SetText(texts_.GetTranslation("Main/liveops_status_preview"));
}

void LiveOpsPreviewUIController::SyncView() {
  // Never below zero: if the start is already 5 seconds past, the timer shows zero rather than a
  // negative time.
  const TimeSpan left = std::max(TimeSpan(), event_.Schedule().TimeToStart());
  view_->timerText->SetText(
      LocalizedText(texts_, "Main/liveops_preview_duration").Format(times_.Format(left)));
  view_->genericButton->SetPriceText(texts_.GetTranslation("Main/liveops_confirmation"));
}

void LiveOpsPreviewUIController::OnEnable() {
  listeners_ += view_->genericButton->OnClick.Subscribe([this] { RaiseOnClose(); });
  // Keeps the countdown moving while the state is enabled; OnDisable cancels it along with the
  // button.
  listeners_ += event_.DateNotifier().OnTimePassed.Subscribe([this] { SyncView(); });
  view_->genericButton->GetObject().SetActive(true);
}

void LiveOpsPreviewUIController::OnDisable() {
  listeners_.Cancel();
  view_->genericButton->GetObject().SetActive(false);
}
