/*
 * Plays a half hour event against a simulated clock to pin down when it begins, when it ends and
 * what a restart does to it. The fixture writes one event with a timer of 1800 seconds and a long
 * schedule, which a test can shorten. Restarts are played by closing one game with a span of time
 * and giving its save to the next. Status, completion and the number of end reports are then
 * compared.
 */
#include <gmock/gmock.h>

#include "liveops/kinds/half_hours/half_hour_interactions.h"
#include "liveops/testing/test_events.h"

namespace {

// Half an hour of coins, which may be played until its last day.
struct HalfHour : testing::Test {
  HalfHour() { LastTo("2099-01-01"); }

  // Only the last day varies; the timer stays at 1800 seconds, which is the 30 minutes the tests
  // count with.
  void LastTo(const std::string& day) {
    settings.folder.Write("Databases/LiveOpsVisualsDatabase/17.json", R"({"type": "ChestRush"})");
    settings.Add(1700, {.settings = R"({"templateId": 1700, "generalSettings": {"visualsId": 17,
             "featureUnlockSettings": {"unlockType": "CompletedQuests", "value": 0}},
             "instructionsSettings": {"instructions": []},
             "interactionSettings": {"type": "ChestRush"},
             "participationType": "SoftCurrency", "progressionType": "Timer"})",
                        .balances = R"({"entries": [{"balanceId": 17001,
             "participationSettings": {"type": "SoftCurrency", "pointsMultiplier": 1},
             "progressionSettings": {"type": "Timer", "maxTimeToEnd": 1800}}]})",
                        .schedule = R"({"entries": [{"uid": 5, "balanceId": 17001, "dateSettings":
             {"startingDay": "2020-01-01T00:00:00Z",
              "endingDay": ")" + day +
                                    R"(T00:00:00Z"}}]})"});
  }
  static TimeSpan Left(TestEvents& game) {
    // The cast is to a reference, so an interaction of another kind throws instead of giving a
    // wrong time.
    return dynamic_cast<const LiveOpsHalfHourInteractionModel&>(game.Only()->Interaction())
        .TimeToEnd();
  }

  TestEventSettings settings;
};

}  // namespace

TEST_F(HalfHour, BeginsWhenThePlayerComesAndGoesOnWithoutHim) {
  TestEvents game(settings);
  game.Start();
  EXPECT_EQ(Left(game), TimeSpan::FromMinutes(30));
  game.Pass(TimeSpan::FromMinutes(10));
  game.Only()->Participate();
  EXPECT_EQ(game.Status(), LiveOpsInstanceStatus::InProgress);
  game.EarnCoins(5);

  // Ten minutes were played and fifteen pass while the game is closed, so 5 of the 30 are left.
  TestEvents later(settings, game.Close(TimeSpan::FromMinutes(15)));
  later.Start();
  EXPECT_EQ(later.Status(), LiveOpsInstanceStatus::InProgress);
  EXPECT_EQ(Left(later), TimeSpan::FromMinutes(5));
  // This lands exactly on the end, where zero time left still counts as in progress.
  later.Pass(TimeSpan::FromMinutes(5));
  EXPECT_EQ(later.Status(), LiveOpsInstanceStatus::InProgress);
  // Now the time is below zero, and these steps are longer than the one second between two checks,
  // so the watch gets to see it.
  later.Pass(TimeSpan::FromSeconds(2));
  later.Pass(TimeSpan::FromSeconds(2));
  EXPECT_EQ(later.Status(), LiveOpsInstanceStatus::Ended);
  EXPECT_TRUE(later.Only()->Data().hasCompleted);
}

TEST_F(HalfHour, IsOverAlsoForWhoHasNotJoined) {
  TestEvents game(settings);
  game.Start();
  game.Pass(TimeSpan::FromMinutes(31));
  game.Pass(TimeSpan::FromSeconds(2));
  ASSERT_EQ(game.Status(), LiveOpsInstanceStatus::Ended);
  // The timer ended the event, but completion needs participation.
  EXPECT_FALSE(game.Only()->Data().hasCompleted);

  TestEvents another(settings);
  another.Start();
  EXPECT_EQ(another.Status(), LiveOpsInstanceStatus::ReadyToStart);
  // The end was already chosen at the first start, without joining, so an hour away is enough to
  // miss it.
  TestEvents tooLate(settings, another.Close(TimeSpan::FromHours(1)));
  tooLate.Start();
  EXPECT_EQ(tooLate.Status(), LiveOpsInstanceStatus::Ended);
}

// He was away when his half hour ran out, and still when its day was over.
TEST_F(HalfHour, TellsEachOfItsEndsAtEachStart) {
  LastTo("2024-05-17");  // from the 15th on
  TestEvents game(settings);
  game.Start();
  game.Only()->Participate();
  EventsSave save = game.Close(TimeSpan::FromDays(3));
  // At the first start both the half hour and the schedule are over. The half hour's end completes
  // the progression, since he had joined, so at the second start setup no longer watches the time
  // and one report is left.
  for (const int ends : {2, 1}) {
    TestEvents later(settings, save);
    later.Start();
    EXPECT_EQ(later.Status(), LiveOpsInstanceStatus::Ended);
    EXPECT_EQ(later.purse.analytics.Count("liveops_ended"), ends);
    save = later.Close();
  }
}
