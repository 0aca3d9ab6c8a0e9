/*
 * Plays the session model against simulated clocks and checks sessions, days, saves and reports.
 * PlayedGame wires the real models together over a save kept by the fixture, so a test can end one
 * run and begin another on the same data. Time moves in steps of one second through Play and
 * LeaveFor, and the counters, saved days and recorded events are then compared. The expected
 * numbers rest on a session interval of 60 seconds.
 */
#include "analytics/session_time_model.h"

#include <gmock/gmock.h>

#include "analytics/local_analytics.h"
#include "analytics/played_records.h"
#include "analytics/player_engagement_model.h"
#include "analytics/playtime_analytics_model.h"
#include "analytics/testing/analytics_machine.h"
#include "base/testing/temporary_folder.h"
#include "base/testing/time_zone.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// One run of the game over a save that outlives it.
class PlayedGame {
 public:
  // Subscribes before session.Initialize, because that call already raises the new day event when
  // a session starts. The engagement model is initialized ahead of the session for the same
  // reason: it is built on that session.
  PlayedGame(AnalyticsMachine& machine, SessionTimeData& time) : machine_(machine), time_(time) {
    subscriptions_ += session.OnNewDaySessionStarted.Subscribe(
        [this](const std::vector<DailySessionData>& closed) { newDays.push_back(closed.size()); });
    machine.analytics.Statistics().SetCounters(analytics);
    engagement.Initialize();
    session.Initialize();
  }

  // Moves both the clock that drives the routines and the calendar that dates the sessions, then
  // steps the routines. One big jump would give the counting routine a single step instead of one
  // for each second.
  void Play(int seconds) {
    for (int i = 0; i < seconds; ++i) {
      machine_.clock.Advance(1);
      machine_.calendar.Advance(TimeSpan::FromSeconds(1));
      routines_.Step(RoutinePhase::Frame);
    }
  }
  // The routines are stepped during the pause as well, so this also shows that background seconds
  // are not counted.
  void LeaveFor(int seconds) {
    session.HandlePause(true);
    Play(seconds);
    session.HandlePause(false);
  }

 private:
  AnalyticsMachine& machine_;
  SessionTimeData& time_;
  AnalyticsData& data_ = *machine_.Save().analyticsData;
  Background background_{machine_.mainThread};
  RoutineScheduler routines_{machine_.clock};
  CoroutineRunner runner_{routines_, "game"};

 public:
  std::vector<size_t> newDays;  // how many were closed then
  // The order of these members matters: each is built from references to those above it, down to
  // engagement, which takes the session.
  Analytics analytics{data_, machine_.calendar};
  PlaytimeAnalyticsModel playtime{*data_.playtimeAnalyticsData, machine_.analytics};
  SessionTimeModel session{time_,       analytics,         machine_.analytics, machine_.persistence,
                           background_, machine_.calendar, playtime,           runner_};
  PlayerEngagementModel engagement{session, machine_.calendar, machine_.analytics, runner_,
                                   *data_.engagementAnalyticsData};

 private:
  // Declared last and so destroyed first, while the session and newDays that the handler uses
  // still exist.
  Subscriptions subscriptions_;
};

// Holds what outlives a single run: the machine and the session data. The folder stands before the
// machine, which needs its path when it is built.
class SessionTimeModelTest : public testing::Test {
 protected:
  SessionTimeModelTest() {
    machine.Start();
    machine.firebase.FinishCheck(DependencyStatus::Available);
  }
  // Days are numbered from 0 in the order of their dates; the number has to be below the count of
  // days, as nothing checks it.
  DailySessionData& Day(int number) {
    return std::next(time.dailySessions.begin(), number)->second;
  }

  // A zone away from UTC makes a mix-up of local and UTC times show as hours of difference.
  TestTimeZone zone{"America/New_York"};
  TemporaryFolder folder;
  AnalyticsMachine machine{folder.Path()};
  SessionTimeData time;
};

}  // namespace

// The 59 seconds away are one short of the interval, so the session goes on with 40 + 2 = 42
// seconds and the count of sessions stays at 1.
TEST_F(SessionTimeModelTest, TimeCountsOnlyWhileTheGameIsNotPaused) {
  PlayedGame game(machine, time);
  game.Play(40);
  game.LeaveFor(59);
  EXPECT_EQ(game.analytics.TotalTimePlayed(), 40);
  game.Play(2);
  EXPECT_EQ(game.analytics.TotalTimePlayed(), 42);
  EXPECT_EQ(game.analytics.SessionTimePlayed(), 42);
  EXPECT_EQ(time.totalSessions, 1);
  EXPECT_THAT(machine.services.events, Contains(HasSubstr("firebase playtime_30s ")));
}

TEST_F(SessionTimeModelTest, AMinuteAwayEndsTheSession) {
  PlayedGame game(machine, time);
  EXPECT_THAT(game.newDays, ElementsAre(0));
  game.Play(40);
  // Exactly the interval, so a second session starts. The 40 seconds move to the day and the
  // session time returns to 0.
  game.LeaveFor(60);
  EXPECT_EQ(time.totalSessions, 2);
  EXPECT_EQ(game.analytics.SessionTimePlayed(), 0);
  EXPECT_EQ(Day(0).totalSessionsPerDay, 2);
  EXPECT_EQ(Day(0).totalTimePlayedPerDay, 40);
  // The last time is that of the exit, not of the return 60 seconds later.
  EXPECT_EQ(Day(0).lastSessionTime - Day(0).firstSessionTime, TimeSpan::FromSeconds(40));

  game.Play(10);
  // A day away closes the first date with 40 + 10 = 50 seconds and opens a second one, whose event
  // brings one closed day.
  game.LeaveFor(24 * 3600);
  EXPECT_THAT(game.newDays, ElementsAre(0, 1));
  EXPECT_EQ(Day(0).totalTimePlayedPerDay, 50);
  EXPECT_EQ(Day(1).totalSessionsPerDay, 1);

  // The last exit was a day ago, so three days back put it two days ahead of the clock. The gap is
  // negative and no session starts.
  machine.calendar.Advance(TimeSpan::FromDays(-3));
  game.session.HandlePause(false);
  EXPECT_EQ(time.totalSessions, 3);
}

// No pause is ever reported here, so there is no exit time and the last time played alone decides.
TEST_F(SessionTimeModelTest, AKilledGameGoesOnWithItsSessionOrLeavesASoundDay) {
  std::optional<PlayedGame> game(std::in_place, machine, time);
  game->Play(40);
  // Destroys the first run and builds another over the same data; the session time of 40 seconds
  // carries over.
  game.emplace(machine, time);  // started again at once
  EXPECT_EQ(time.totalSessions, 1);
  game->Play(5);

  game.reset();
  machine.calendar.Advance(TimeSpan::FromDays(1));
  // This run has made no day yet, so it closes the last saved one, with 40 + 5 = 45 seconds.
  game.emplace(machine, time);
  EXPECT_EQ(time.totalSessions, 2);
  EXPECT_EQ(Day(0).totalTimePlayedPerDay, 45);
  // The missing exit time must not pull the end of the day before its beginning.
  EXPECT_GE(Day(0).lastSessionTime, Day(0).firstSessionTime);
}

TEST_F(SessionTimeModelTest, TheGameIsSavedEveryFiveMinutesOfASession) {
  int flushes = 0;
  const Subscription saved = machine.persistence.OnFlush.Subscribe([&](bool) { ++flushes; });
  PlayedGame game(machine, time);
  game.Play(299);
  EXPECT_EQ(flushes, 0);
  game.Play(1);
  EXPECT_EQ(flushes, 1);
  // Starts a new session, so the way to the next save begins at 0 again: 299 more seconds save
  // nothing and the 300th does.
  game.LeaveFor(60);
  game.Play(299);
  EXPECT_EQ(flushes, 1);
  game.Play(1);
  EXPECT_EQ(flushes, 2);
}

// A second session on the same date adds no day, and the count still reads 0 before any second is
// played.
TEST_F(SessionTimeModelTest, EachDayCountsOnceItsFirstSecondIsPlayed) {
  PlayedGame game(machine, time);
  EXPECT_EQ(game.engagement.DaysPlayedGame(), 0);
  game.Play(2);
  game.LeaveFor(600);
  game.Play(2);
  EXPECT_EQ(game.engagement.DaysPlayedGame(), 1);
  game.LeaveFor(24 * 3600);
  game.Play(2);
  EXPECT_EQ(game.engagement.DaysPlayedGame(), 2);
}

TEST_F(SessionTimeModelTest, EachReportTellsWhatIsNew) {
  PlayedGame game(machine, time);
  game.Play(20);
  game.playtime.UpdateEnergySpent(7);
  game.playtime.RegisterOrderCompleted();
  // Clears the recorded events first, so each call sees just what its own report sent.
  const auto report = [&] {
    machine.services.events.clear();
    game.playtime.SendAnalytics(game.analytics.FirstPlayTimeUtc(), 0, 0);
    return testing::PrintToString(machine.services.events);
  };
  // The backslashes are part of the text looked for, as PrintToString escapes the quotes inside
  // the printed strings.
  const auto says = [](const char* main, const char* energy) {
    return testing::AllOf(HasSubstr(main), HasSubstr(energy),
                          HasSubstr(R"(\"lifetime_main\":\"20\",\"orders_completed_main\":\"1\")"));
  };
  EXPECT_THAT(report(), says(R"(\"playtime_main\":\"20\")", R"(\"energy_spent_main\":\"7\")"));
  // Time and energy are told as the growth since the last report, so they fall to 0, while the
  // lifetime of 20 seconds and the one completed order stay.
  EXPECT_THAT(report(), says(R"(\"playtime_main\":\"0\")", R"(\"energy_spent_main\":\"0\")"));
}

// The time is added only where the purchase brings a map for it. The bare one stays without data,
// yet both are counted.
TEST_F(SessionTimeModelTest, PurchasesSayHowLongThePlayerHadPlayed) {
  PlayedGame game(machine, time);
  game.Play(12);
  CompletePurchaseData purchase = {.additionalData = OrderedMap<std::string, std::string>()};
  CompletePurchaseData bare;
  game.analytics.OnIAPPurchased(purchase);
  game.analytics.OnIAPPurchased(bare);
  EXPECT_EQ(purchase.additionalData->At("ingame_time"), "12");
  EXPECT_EQ(bare.additionalData, std::nullopt);
  EXPECT_EQ(game.analytics.IAPBought(), 2);
}
