/*
 * Keeps one badge widget in step with its model. Initialize subscribes to events of the badge, the
 * Almanac and its missions, and these lead either to SyncView, which redraws the whole badge from
 * the current state, or to SyncTime, which rewrites only the countdown. The widget is made by the
 * subclass's CreateView when the badge is first active; later it is hidden and shown again, not
 * rebuilt.
 */
#include "events/almanac/view/almanac_badges.h"

#include "events/almanac/view/almanac_views.h"
#include "events/almanac/view/season_looks.h"
#include "orders/view/order_manager_view.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/time_formatter.h"
#include "ui/view/persistent_ui_view.h"

BaseZidezadePassEventBadgeUIController::~BaseZidezadePassEventBadgeUIController() {
  // A badge that was never active has no view to destroy.
  if (view_) view_->GetObject().Destroy();
}

void BaseZidezadePassEventBadgeUIController::Initialize() {
  const auto sync = [this] { SyncView(); };
  subscriptions_ += badge_.OnActiveStateChanged.Subscribe(sync);
  subscriptions_ += badge_.OnInteractableStateChanged.Subscribe(sync);
  subscriptions_ += badge_.Almanac().OnEventStatusUpdated.Subscribe([this](auto) { SyncView(); });
  subscriptions_ += badge_.Almanac().OnFeatureUnlockChanged.Subscribe(sync);
  subscriptions_ += badge_.Almanac().OnClaimableRewardsUpdated.Subscribe(sync);
  subscriptions_ += badge_.Almanac().MissionsModel().OnMissionsProgress.Subscribe(sync);
  subscriptions_ += badge_.Almanac().MissionsModel().OnMissionsUpdated.Subscribe(sync);
  subscriptions_ += badge_.Almanac().OnEventTimeStepUpdated.Subscribe([this] { SyncTime(); });
  // The events tell only of changes, so the state at the start has to be drawn here.
  SyncView();
}

void BaseZidezadePassEventBadgeUIController::SyncView() {
  if (!badge_.IsActive()) {
    if (view_) view_->GetObject().SetActive(false);
    return;
  }
  if (!view_) {
    view_ = CreateView();
    // Subscribed together with the creation, hence once; doing it on each sync would make one tap
    // call Open several times.
    subscriptions_ += view_->OnClick.Subscribe([this] { badge_.Open(); });
  }
  view_->GetObject().SetActive(true);
  view_->SetInteractable(badge_.IsInteractable());
  view_->SetBadgeIcon(icons_.GetZidezadePassIconById(badge_.Almanac().EventId()));
  view_->Show(badge_.CurrentEventStatus() == EventStatus::Preview, badge_.IsNotificationActive());
  // SyncTime does nothing while the badge is inactive, so the text may be stale when it appears
  // again.
  SyncTime();
}

void BaseZidezadePassEventBadgeUIController::SyncTime() {
  if (!view_ || !badge_.IsActive()) return;
  view_->SetTime(times_.Format(badge_.TimeLeft()));
}

ZidezadePassEventBadgeUIView& ZidezadePassEventBadgeUIController::CreateView() {
  return templates_.Create<ZidezadePassEventBadgeUIView>("Almanac/ZidezadePassEventBadgeUIView",
                                                         ui_.LeftBadgesContainer());
}

ZidezadePassEventBadgeUIView& BoardZidezadePassEventBadgeUIController::CreateView() {
  return templates_.Create<ZidezadePassEventBadgeUIView>(
      "Almanac/BoardZidezadePassEventBadgeUIView", strip_.BadgesContainer());
}
