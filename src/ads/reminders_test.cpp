/*
 * Checks the scheduler and the notification centre. The scheduler is tried with a table of fixed
 * cases and then with random delays around the clock changes, both in Berlin time. The centre runs
 * against a fake desktop and hand-moved clocks, with Pass moving time and Plan adding notices, so
 * that a test reads as a timeline in minutes.
 */
#include <gmock/gmock.h>

#include "ads/reminders/local_notification_scheduler.h"
#include "ads/reminders/notification_centre.h"
#include "base/main_thread.h"
#include "base/testing/rounds.h"
#include "base/testing/time_zone.h"
#include "platform/storage/preferences.h"
#include "toolkit/player_prefs.h"
#include "toolkit/random.h"
#include "toolkit/testing/manual_clock.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Placement {
  const char* now;
  double hours;
  const char* expected;
  // Must be sorted, as GetNextAvailableTime expects.
  std::vector<double> scheduledHours = {};
};

class ReminderTimes : public testing::TestWithParam<Placement> {};

TEST_P(ReminderTimes, AreTheFirstPermittedOnes) {
  const TestTimeZone zone("Europe/Berlin");
  const Placement& row = GetParam();
  const DateTime now = DateTime::Parse(row.now).WithKind(DateTimeKind::Local);
  std::vector<TimeSpan> scheduled;
  for (const double hours : row.scheduledHours) scheduled.push_back(TimeSpan::FromHours(hours));
  const TimeSpan found = LocalNotificationScheduler().GetNextAvailableTime(
      TimeSpan::FromHours(row.hours), now, scheduled);
  // Added in UTC, since adding to local time would be an hour off across a clock change.
  const DateTime time = (now.ToUniversalTime() + found).ToLocalTime();
  EXPECT_EQ(time.WithKind(DateTimeKind::Unspecified).ToString(), row.expected);
}

// Two rows with a plan to respect: 25 min asked with one at 20 stays at 10:25, because reminders
// before the wished time are ignored; 21:40 plus 15 min meets the one at 21:55 and moves to 22:10,
// past the last hour.
INSTANTIATE_TEST_SUITE_P(
    All, ReminderTimes,
    testing::Values(
        Placement{"2024-05-15T10:00:00", 2, "2024-05-15T12:00:00"},
        Placement{"2024-05-15T10:00:00", 13, "2024-05-16T08:00:00"},
        Placement{"2024-05-15T21:00:00", 4, "2024-05-16T08:00:00"},
        Placement{"2024-05-15T02:00:00", 1, "2024-05-15T08:00:00"},
        Placement{"2024-05-15T10:00:00", 0, "2024-05-15T10:15:00"},
        Placement{"2024-05-15T21:50:00", 0, "2024-05-16T08:00:00"},
        Placement{"2024-05-15T22:30:00", 23.5, "2024-05-17T08:00:00"},  // at the last hour itself
        Placement{"2024-05-15T07:00:00", 24, "2024-05-16T08:00:00"},
        Placement{"2024-04-30T23:30:00", 1, "2024-05-01T08:00:00"},
        Placement{"2024-03-30T20:00:00", 4, "2024-03-31T08:00:00"},  // an hour is left out tonight
        Placement{"2024-05-15T10:00:00", 0.5, "2024-05-15T10:55:00", {0.5, 2.0 / 3}},
        Placement{"2024-05-15T10:00:00", 5.0 / 12, "2024-05-15T10:25:00", {1.0 / 3}},
        Placement{"2024-05-15T21:40:00", 0.25, "2024-05-15T22:10:00", {0.25}}));

// Across the nights in which the clocks change.
TEST(ReminderTimes, NeverDisturbTheNight) {
  const TestTimeZone zone("Europe/Berlin");
  const LocalNotificationScheduler scheduler;
  RandomProvider lot(3);
  for (int round = 0; round < Rounds(2000, 200000); ++round) {
    // Thirty days from the 15th of March or October take in the last Sunday of the month, when
    // Berlin changes its clocks.
    const DateTime now = (DateTime(2024, lot.Range(0, 2) ? 3 : 10, 15, 0, 0, 0, DateTimeKind::Utc) +
                          TimeSpan::FromMinutes(lot.Range(0, 30 * 24 * 60)))
                             .ToLocalTime();
    std::vector<TimeSpan> scheduled;
    for (int count = 0; count < 5; ++count) {
      const TimeSpan wanted = TimeSpan::FromMinutes(lot.Range(0, 4 * 24 * 60));
      const TimeSpan found = scheduler.GetNextAvailableTime(wanted, now, scheduled);
      const int hour = (now.ToUniversalTime() + found).ToLocalTime().Hour();
      // The evening limit is not tested: following another reminder may lead past 22:00.
      ASSERT_GE(hour, 8) << now.ToString() << " + " << wanted.ToString();
      ASSERT_GE(found, wanted);
      scheduled.insert(std::ranges::upper_bound(scheduled, found), found);
    }
  }
}

struct Desktop : IDesktopNotices {
  void Show(const DesktopNotice& notice) override { shown.push_back(notice.title); }
  void TakeAway() override { shown.clear(); }
  void KeepForLater(NoticePlan) override {}
  // So the centre starts with an empty timetable.
  NoticePlan TakeBack() override { return {}; }
  std::vector<std::string> shown;
};

class Reminders : public testing::Test {
 protected:
  void Pass(double minutes) {
    // The calendar goes first, because the callbacks that Drain runs compare notices with it.
    clock.Advance(TimeSpan::FromMinutes(minutes));
    frames.Advance(minutes * 60);
    mainThread.Drain();
  }
  void Plan(double minutes, const std::string& title) {
    centre.Schedule(clock.UtcNow() + TimeSpan::FromMinutes(minutes), {3, title, "body"});
  }

  // Members are built in this order and destroyed in reverse, so the centre goes before what it
  // refers to.
  FrameClock frames;
  MainThread mainThread{frames};
  ManualDateTimeProvider clock;
  Preferences store;
  PlayerPrefs preferences{store};
  Desktop desktop;
  NotificationCentre centre{desktop, preferences, clock, mainThread};
};

TEST_F(Reminders, ComeInTheirTurnWhileThePlayerIsAway) {
  // Dropped by Schedule, so it stays missing even after permission comes.
  Plan(1, "not allowed yet");
  centre.GrantPermission();
  centre.HandlePause(true);
  Plan(20, "second");
  Plan(10, "first");
  Pass(5);
  EXPECT_THAT(desktop.shown, IsEmpty());
  // Minute 11: the notice for minute 10 is due, the one for 20 is not.
  Pass(6);
  EXPECT_THAT(desktop.shown, ElementsAre("first"));
  Pass(10);
  EXPECT_THAT(desktop.shown, ElementsAre("first", "second"));
  Pass(60);
  EXPECT_THAT(desktop.shown, ElementsAre("first", "second"));
}

TEST_F(Reminders, GoWhenHeIsBackAndTheRestWaitsUntilHeLeaves) {
  centre.GrantPermission();
  centre.HandlePause(true);
  Plan(10, "early");
  Plan(30, "late");
  Pass(11);
  desktop.OnClicked.Raise(3);
  centre.HandlePause(false);
  EXPECT_THAT(desktop.shown, IsEmpty());
  EXPECT_EQ(centre.LastNotificationId(), 3);
  Pass(10);
  // Minute 21, with the late notice due at 30: nothing shows at minute 29, and it is there at 31.
  centre.HandlePause(true);  // he has only looked in, and nothing new was planned
  Pass(8);
  EXPECT_THAT(desktop.shown, IsEmpty());
  Pass(2);
  EXPECT_THAT(desktop.shown, ElementsAre("late"));
}

}  // namespace
