/*
 * Shows, updates and hides the badge of a live event as its model changes. Initialize subscribes
 * to the model and shows the present state; the view is made the first time the badge has to be
 * seen. Later changes go through Refresh to SyncView, which subclasses extend with a timer and a
 * notification mark. Taps go back to the model, and Leave cuts the subscriptions and hides the
 * view.
 */
#include "liveops/view/badge_ui_controllers.h"

#include "liveops/live_ops_model.h"
#include "liveops/visuals.h"
#include "toolkit/time_formatter.h"

const std::string& LiveOpsBadgeLook::Icon() const {
  return looks_.GetById(event_.GeneralSettings().visualsId).badgeIcon;
}

const std::string& LiveOpsBadgeLook::Background() const {
  const auto& look = looks_.GetById(event_.GeneralSettings().visualsId);
  // The map has a background of its own; the strip and the buttons share the alternative one.
  return place_ == LiveOpsBadgePlace::Map ? look.badgeBackgroundIcon
                                          : look.alternativeBadgeBackgroundIcon;
}

bool LiveOpsBadgeLook::IsAnnounced() const {
  return event_.Status() == LiveOpsInstanceStatus::Preview;
}

std::string LiveOpsBadgeLook::Format(TimeSpan left) const { return times_.Format(left); }

void BaseLiveOpsBadgeUIController::Initialize() {
  listeners_ += model_.OnActiveStateChanged.Subscribe([this] { ShowActiveState(); });
  Listen(listeners_);
  // Called once by hand, since a model that is already active may raise no change.
  ShowActiveState();
}

void BaseLiveOpsBadgeUIController::ShowActiveState() {
  const bool isShown = model_.IsActive() && !isHidden_;
  // An event that is never shown makes no view. One made late catches up on the last
  // SetInteractable, which had nothing to act on before.
  if (isShown && !view_) {
    view_ = MakeView();
    view_->SetInteractable(isInteractable_);
    taps_ = view_->OnClick().Subscribe([this] { model_.DoClick(); });
  }
  if (!view_) return;
  view_->GetObject().SetActive(isShown);
  // Has to follow SetActive, because Refresh skips a view whose object is inactive. Changes missed
  // while hidden are caught up here.
  Refresh();
}

void BaseLiveOpsBadgeUIController::Refresh() {
  if (view_ && view_->GetObject().IsActive()) SyncView();
}

void BaseLiveOpsBadgeUIController::SetInteractable(bool isInteractable) {
  isInteractable_ = isInteractable;
  if (view_) view_->SetInteractable(isInteractable);
}

void BaseLiveOpsBadgeUIController::SetHidden(bool isHidden) {
  isHidden_ = isHidden;
  ShowActiveState();
}

void BaseLiveOpsBadgeUIController::Leave() {
  // Without listeners, later changes of the model cannot bring the badge back. The view is hidden,
  // not destroyed.
  listeners_.Drop();
  taps_.Cancel();
  if (view_) view_->GetObject().SetActive(false);
}

BaseLiveOpsBadgeUIView& LiveOpsTimedBadgeUIController::MakeView() {
  // This is the lazy view of this class, which hides the base's private view_ of the same name.
  LiveOpsBadgeUIView& view = *view_.Value();
  view.SetBadgeIcon(look_.Icon());
  view.SetBackgroundIcon(look_.Background());
  return view;
}

void LiveOpsTimedBadgeUIController::Listen(Subscriptions& listeners) {
  listeners += model_.OnTimerActiveChanged.Subscribe([this] { Refresh(); });
  listeners += model_.OnTimerUpdated.Subscribe([this] { Refresh(); });
}

void LiveOpsTimedBadgeUIController::SyncView() {
  LiveOpsBadgeUIView& view = *view_.Value();
  view.SetAnnounced(look_.IsAnnounced());
  view.SetTimerActive(model_.IsTimerActive());
  view.SetTimerText(Format(model_.TimeLeft()));
}

void LiveOpsNotificationBadgeUIController::Listen(Subscriptions& listeners) {
  // The timer's listeners are needed too: this override replaces the base's.
  LiveOpsTimedBadgeUIController::Listen(listeners);
  listeners += evaluator_.OnNotificationStateChanged.Subscribe([this] { Refresh(); });
}

void LiveOpsNotificationBadgeUIController::SyncView() {
  LiveOpsTimedBadgeUIController::SyncView();
  view_.Value()->SetNotificationActive(evaluator_.IsNotificationActive());
}

std::string LiveOpsButtonUIController::GetFormattedTime(TimeSpan left) {
  // Fractions of a second are cut off. Minutes do not roll over into hours: 3907 seconds give 3907
  // / 60 = 65 and 3907 % 60 = 7, so "65:07".
  const auto seconds = static_cast<int64_t>(left.TotalSeconds());
  return fmt::format("{}:{:02}", seconds / 60, seconds % 60);
}
