/*
 * Turns an event's status into what its badge shows: whether it is there, whether it counts down
 * and whether its notification evaluator listens. SetStatus drives all of it, and from then on the
 * date notifier's ticks keep the countdown going. The flag setters store first and raise only on a
 * change, so a listener that reads the flag back sees the new value.
 */
#include "liveops/badges.h"

#include <algorithm>

#include "liveops/calendar/date_notifier_model.h"

void BaseLiveOpsBadgeModel::DoClick() {
  OnClick.Raise();
  HandleClick();
}

void BaseLiveOpsBadgeModel::SetActive(bool isActive) {
  if (std::exchange(isActive_, isActive) == isActive) return;
  // Listeners hear of this before OnSetActive runs, so the evaluator of a notification badge is
  // not yet switched when they do.
  OnActiveStateChanged.Raise();
  OnSetActive(isActive);
}

TimeSpan LiveOpsTimedBadgeModel::TimeLeft() const {
  switch (status_) {
    case LiveOpsInstanceStatus::Preview:
      return std::max(TimeSpan(), schedule_.TimeToStart());
    case LiveOpsInstanceStatus::ReadyToStart:
    case LiveOpsInstanceStatus::InProgress:
      return std::max(TimeSpan(), schedule_.TimeToEnd());
    default:
      return {};
  }
}

void LiveOpsTimedBadgeModel::SetStatus(LiveOpsInstanceStatus status) {
  // Subscribes at the first status and keeps that subscription for later ones; a badge that was
  // given no status hears no ticks.
  if (!ticks_.IsActive()) {
    ticks_ = dates_.OnTimePassed.Subscribe([this] { HandleTimePassed(); });
  }
  status_ = status;
  SetTimerActive(HasTimerIn(status));
  SetActive(status != LiveOpsInstanceStatus::Invalid);
}

bool LiveOpsTimedBadgeModel::HasTimerIn(LiveOpsInstanceStatus status) const {
  return status != LiveOpsInstanceStatus::Invalid && status != LiveOpsInstanceStatus::Ended;
}

void LiveOpsTimedBadgeModel::HandleTimePassed() {
  // Comes before the check below, so the tick that finds nothing left raises OnTimerActiveChanged
  // but no OnTimerUpdated. The next SetStatus can start the timer again, as when Preview gives way
  // to InProgress.
  if (TimeLeft() <= TimeSpan()) SetTimerActive(false);
  if (isTimerActive_) OnTimerUpdated.Raise();
}

void LiveOpsTimedBadgeModel::SetTimerActive(bool isActive) {
  if (std::exchange(isTimerActive_, isActive) != isActive) OnTimerActiveChanged.Raise();
}

void ILiveOpsNotificationEvaluator::SetNotificationActive(bool isActive) {
  if (std::exchange(isNotificationActive_, isActive) != isActive) {
    OnNotificationStateChanged.Raise();
  }
}

void LiveOpsNotificationBadgeModel::OnSetActive(bool isActive) {
  if (isActive) {
    evaluator_.Enable();
  } else {
    evaluator_.Disable();
  }
}
