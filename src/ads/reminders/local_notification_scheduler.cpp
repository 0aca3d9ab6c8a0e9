/*
 * Turns a wished delay into one that respects the minimum, the permitted hours and the gap to
 * reminders already planned.
 */
#include "ads/reminders/local_notification_scheduler.h"

#include <algorithm>
#include <optional>

TimeSpan LocalNotificationScheduler::GetNextAvailableTime(
    TimeSpan timeToNotify, DateTime now, const std::vector<TimeSpan>& scheduled) const {
  const TimeSpan first =
      MoveIntoPermittedHours(std::max(timeToNotify, settings_.minimumTimeToNotify), now);
  std::optional<TimeSpan> lastMet;
  // The reach grows by one interval per reminder met. With first at 30 min and others at 30 and
  // 40, both are met and the result is 40 + 15 = 55 min.
  TimeSpan allowance = settings_.notificationInterval;
  for (const TimeSpan other : scheduled) {
    if (other < first || other - first > allowance) continue;
    lastMet = other;
    allowance += settings_.notificationInterval;
  }
  return lastMet ? *lastMet + settings_.notificationInterval : first;
}

// By the calendar: between now and then the clocks may change.
TimeSpan LocalNotificationScheduler::MoveIntoPermittedHours(TimeSpan timeToNotify,
                                                            DateTime now) const {
  const DateTime utcNow = now.ToUniversalTime();
  const DateTime target = (utcNow + timeToNotify).ToLocalTime();
  if (target.Hour() >= settings_.startHour && target.Hour() < settings_.endHour) {
    return timeToNotify;
  }
  // 21:00 plus 4 h is 01:00, already on the next date, so 08:00 of that same date will do; 23:00
  // has to go to the following date.
  const int daysLater = target.Hour() < settings_.startHour ? 0 : 1;
  const DateTime morning =
      target.Date() + TimeSpan::FromDays(daysLater) + TimeSpan::FromHours(settings_.startHour);
  return morning.ToUniversalTime() - utcNow;
}

TimeSpan NotificationUtils::GetSafeTimeSpan(double seconds, bool isPersistent) {
  constexpr double kYear = 365.0 * 24 * 60 * 60;
  return TimeSpan::FromSeconds(std::clamp(seconds, isPersistent ? 0 : -kYear, kYear));
}
