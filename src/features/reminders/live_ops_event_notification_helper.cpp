/*
 * Answers how long it is until a live event starts, from the calendar, or ends, from the running
 * events.
 */
#include "features/reminders/live_ops_event_notification_helper.h"

#include "liveops/calendar/date_notifier_model.h"
#include "liveops/live_ops_manager_model.h"

std::optional<TimeSpan> LiveOpsEventNotificationHelper::NextEventStart() const {
  return calendar_.TimeToNextStart();
}

std::optional<TimeSpan> LiveOpsEventNotificationHelper::NextEventEnd() const {
  std::optional<TimeSpan> next;
  for (const LiveOpsModel* event : liveOps_.RunningLiveOps()) {
    const TimeSpan left = event->Interaction().TimeToEnd();
    // An event whose time is up may not have the status Ended yet, so the time left is tested too.
    const bool isToCome = event->Status() != LiveOpsInstanceStatus::Ended && left > TimeSpan();
    if (isToCome && (!next || left < *next)) next = left;
  }
  return next;
}
