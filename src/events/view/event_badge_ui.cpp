/*
 * Keeps the badge of one event in step with its badge model. Several signals lead to the same
 * SyncView, which sets the whole badge anew, so their order does not matter. The view is created
 * when the badge is first active, and later only hidden and shown.
 */
#include "events/view/event_badge_ui.h"

#include "catalog/board_item_database.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/time_formatter.h"
#include "ui/view/persistent_ui_view.h"

void EventBadgeUIView::SetPreview(bool isPreview) {
  ground_->SetSkin(isPreview ? "badge-soon" : skin_);
  icon_->GetObject().opacity = isPreview ? 0.6f : 1;
}

EventBadgeUIController::~EventBadgeUIController() {
  if (view_) view_->GetObject().Destroy();
}

void EventBadgeUIController::Initialize() {
  subscriptions_ += badge_.OnActiveStateChanged.Subscribe([this] { SyncView(); });
  subscriptions_ += badge_.OnInteractableStateChanged.Subscribe([this] { SyncView(); });
  subscriptions_ += badge_.GetEvent().OnEventTimeStepUpdated.Subscribe([this] { SyncView(); });
  subscriptions_ +=
      badge_.GetEvent().OnEventStatusUpdated.Subscribe([this](EventStatus) { SyncView(); });
  SyncView();
}

void EventBadgeUIController::SyncView() {
  if (!badge_.IsActive()) {
    if (view_) view_->GetObject().SetActive(false);
    return;
  }
  if (!view_) {
    view_ = services_.templates.Create<EventBadgeUIView>(templateName_,
                                                         services_.ui.LeftBadgesContainer());
    // Subscribed together with the creation; done at each sync, one tap would call Open() several
    // times.
    subscriptions_ += view_->OnClick.Subscribe([this] { badge_.Open(); });
  }
  const bool isPreview = badge_.CurrentEventStatus() == EventStatus::Preview;
  view_->GetObject().SetActive(true);
  view_->SetInteractable(badge_.IsInteractable());
  view_->SetPreview(isPreview);
  view_->SetNotificationActive(badge_.IsNotificationActive());
  view_->SetTime(services_.times.Format(badge_.TimeLeft()));
  // An id of 0 means there is no item to show, and the badge keeps the picture it has.
  if (const int itemId = badge_.IconItemId()) {
    view_->SetIcon(services_.pictures.GetById(itemId));
  }
}
