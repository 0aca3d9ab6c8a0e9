/*
 * Rebuilds the reminder plan from the kinds that the current map supplies: each kind is called,
 * its reminders get a time from the scheduler, and those that still make sense then go to the
 * NotificationCentre. Pushes are started from here too, once the centre has permission.
 */
#include "ads/reminders/local_notifications.h"

#include <algorithm>
#include <map>

#include "ads/push_notification_manager.h"
#include "ads/reminders/notification_centre.h"
#include "base/log.h"
#include "toolkit/clocks.h"

void LocalNotificationManager::Initialize(std::vector<LocalNotifiable> kinds) {
  kinds_ = std::move(kinds);
  StartPushes();
}

void LocalNotificationManager::StartPushes() {
  if (centre_.HasPermissions()) pushes_.Initialize();
}

void LocalNotificationManager::SetNotificationActive(bool isActive) {
  isActive_ = isActive;
  if (!isActive) centre_.CancelAll();
}

bool LocalNotificationManager::HasPermissions() const { return centre_.HasPermissions(); }

// Does not store the permission itself: unless the centre already has it, as after
// AskForPermission, StartPushes does nothing.
void LocalNotificationManager::GrantPermission() { StartPushes(); }

static void Log(const LocalNotificationInstance& reminder) {
  LogInfo("Scheduling notification: Id: {} TimeToNotify: {} Title: {} Body: {}", reminder.id,
          reminder.timeToNotify.ToString(), reminder.title, reminder.body);
}

void LocalNotificationManager::ScheduleAll() {
  constexpr TimeSpan kInstant = TimeSpan::FromSeconds(5);
  if (!isActive_ || !kinds_) return;  // while the map still loads, the last plan holds
  centre_.CancelAll();
  const DateTime now = clock_.Now();
  std::vector<TimeSpan> scheduled;
  for (const LocalNotifiable& kind : *kinds_) {
    for (LocalNotificationInstance& reminder : kind()) {
      if (logNotifications) Log(reminder);
      if (reminder.timeToNotify < TimeSpan()) continue;
      const TimeSpan time = scheduler_.GetNextAvailableTime(reminder.timeToNotify, now, scheduled);
      // Before the insert, so a dropped reminder takes no slot from those after it.
      if (reminder.isOver && time >= *reminder.isOver) continue;
      // Keeps the list sorted, as GetNextAvailableTime needs.
      scheduled.insert(std::ranges::upper_bound(scheduled, time), time);
      centre_.Schedule(now.ToUniversalTime() + (instantNotifications ? kInstant : time),
                       {reminder.id, std::move(reminder.title), std::move(reminder.body)});
    }
  }
}

void NotificationPermissionRequestModel::AskForPermission() {
  // Stored before the event, so a listener that calls GrantPermission finds it.
  centre_.GrantPermission();
  OnResult.Raise(true);
}
