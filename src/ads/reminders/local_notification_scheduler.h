#pragma once

#include <vector>

#include "base/date_time.h"

struct LocalNotificationManagerSettings {
  TimeSpan minimumTimeToNotify = TimeSpan::FromMinutes(15);
  TimeSpan notificationInterval = TimeSpan::FromMinutes(15);
  int startHour = 8;  // local hours between which a reminder disturbs nobody
  int endHour = 22;
};

// Finds the moment for each reminder.
class LocalNotificationScheduler {
 public:
  explicit LocalNotificationScheduler(LocalNotificationManagerSettings settings = {})
      : settings_(settings) {}

  // From `now`, a local time, to the first permitted moment after `timeToNotify`. One that meets
  // some of `scheduled`, which is sorted, follows the last of them; that may be past the last hour.
  TimeSpan GetNextAvailableTime(TimeSpan timeToNotify, DateTime now,
                                const std::vector<TimeSpan>& scheduled) const;

 private:
  TimeSpan MoveIntoPermittedHours(TimeSpan timeToNotify, DateTime now) const;

  LocalNotificationManagerSettings settings_;
};

// Makes a computed delay safe: a year at most. A persistent reminder that comes too late goes out
// at the first moment; any other one stays below zero, and is dropped.
struct NotificationUtils {
  static TimeSpan GetSafeTimeSpan(double seconds, bool isPersistent);
  static TimeSpan GetSafeTimeSpan(TimeSpan span, bool isPersistent) {
    return GetSafeTimeSpan(span.TotalSeconds(), isPersistent);
  }
};
