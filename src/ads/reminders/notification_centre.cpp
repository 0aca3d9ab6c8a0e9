/*
 * Keeps a timetable of notices in UTC and hands the due ones to the desktop while the player is
 * away. Schedule and HandlePause both enter WaitForNext, whose delayed callback shows what is due
 * and waits again, until the timetable is empty or he returns. The timetable is taken from the
 * desktop at construction and given back at destruction.
 */
#include "ads/reminders/notification_centre.h"

#include <algorithm>

#include "base/main_thread.h"
#include "toolkit/clocks.h"
#include "toolkit/player_prefs.h"

static constexpr const char* kPermission = "notifications_allowed";  // absent: not asked yet

NotificationCentre::NotificationCentre(IDesktopNotices& desktop, IPlayerPrefs& preferences,
                                       const IDateTimeProvider& clock, MainThread& mainThread)
    : desktop_(desktop),
      preferences_(preferences),
      clock_(clock),
      mainThread_(mainThread),
      timetable_(desktop.TakeBack()),
      lastClicked_(desktop.OpenedBy()),
      clicks_(desktop.OnClicked.Subscribe([this](int id) { lastClicked_ = id; })) {}

NotificationCentre::~NotificationCentre() {
  if (hasShown_) desktop_.TakeAway();
  // Who is there when the game is built anew has no use for those that are due.
  if (!isAway_) timetable_.erase(timetable_.begin(), timetable_.upper_bound(clock_.UtcNow()));
  desktop_.KeepForLater(std::move(timetable_));
}

bool NotificationCentre::HasPermissions() const { return preferences_.GetInt(kPermission) == 1; }

void NotificationCentre::GrantPermission() { preferences_.SetInt(kPermission, 1); }

void NotificationCentre::Schedule(DateTime utcTime, DesktopNotice notice) {
  if (!HasPermissions()) return;
  timetable_.emplace(utcTime, std::move(notice));
  WaitForNext();
}

void NotificationCentre::HandlePause(bool isPaused) {
  isAway_ = isPaused;
  if (isPaused) return WaitForNext();
  if (std::exchange(hasShown_, false)) desktop_.TakeAway();
}

// The calendar may jump, as it does when the machine has slept: it is looked at once a minute.
void NotificationCentre::WaitForNext() {
  // isWaiting_ allows one pending callback at a time; a nearer notice planned meanwhile is met
  // when that callback runs, after a minute at most.
  if (isWaiting_ || !isAway_ || timetable_.empty()) return;
  isWaiting_ = true;
  constexpr double kLongestWait = 60;  // seconds
  const double left = (timetable_.begin()->first - clock_.UtcNow()).TotalSeconds();
  // 600 s left becomes 60, and a time already past becomes 0. The Ref covers a centre destroyed
  // before the callback runs.
  mainThread_.ScheduleAfter(std::clamp(left, 0.0, kLongestWait), [self = Ref(*this)] {
    if (!self) return;
    self->isWaiting_ = false;
    self->ShowDue();
    self->WaitForNext();
  });
}

void NotificationCentre::ShowDue() {
  // What falls due while he is here stays in the timetable and goes out soon after he leaves.
  if (!isAway_) return;
  const auto due = timetable_.upper_bound(clock_.UtcNow());
  for (auto next = timetable_.begin(); next != due; next = timetable_.erase(next)) {
    hasShown_ = true;
    desktop_.Show(next->second);
  }
}
