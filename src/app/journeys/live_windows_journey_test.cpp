/*
 * Leads one live event through preview, start, progress and end on a whole test game, looking at
 * its windows, its badge and its stored status. The fixture writes three settings files, tied
 * together by their ids, before a game is started; after that a test moves the clock and then lets
 * frames pass, so that the game can notice the new date. One test closes the windows by tap or by
 * Escape, the other shuts the game while they are open and expects to be led on at the next start.
 */
#include <gmock/gmock.h>

#include "app/testing/hud_moves.h"
#include "app/testing/test_game.h"
#include "liveops/live_ops_manager_data.h"
#include "liveops/live_ops_manager_model.h"
#include "persistence/game_session_data.h"
#include "ui/priority_trigger_manager.h"

namespace {

constexpr int kUid = 9000;

// An event of a day, from noon to noon, which is announced in the morning. Each coin is a point.
struct LiveWindows : testing::Test {
  LiveWindows() {
    game.wantsGreetings = true;
    Write("template", R"({"templateId": 9000, "minimumVersion": "1.0.0",
        "generalSettings": {"visualsId": 14, "title": "Main/liveops_title_1400",
          "featureUnlockSettings": {"unlockType": "CompletedQuests", "value": 0}},
        "instructionsSettings": {"instructions": []},
        "interactionSettings": {"type": "MergeEvent",
                                "gameplayDescription": "Main/liveops_status_started"},
        "participationType": "SoftCurrency", "progressionType": "SimpleRewardTrack"})");
    // The goals count from zero, not from the last reward: 7 coins show as 7/10, and 12 coins pass
    // the first goal and show as 12/20.
    Write("balance-catalog", R"({"entries": [{"balanceId": 90001,
        "participationSettings": {"type": "SoftCurrency", "pointsMultiplier": 1},
        "progressionSettings": {"type": "SimpleRewardTrack", "rewards": [
          {"rewardId": 1, "pointsGoal": 10, "rewards": [{"energyReward": {"amount": 15}}]},
          {"rewardId": 2, "pointsGoal": 20,
           "rewards": [{"currencyReward": {"currencyType": "Hard", "currencyAmount": 2}}]}]}}]})");
    // The uid has to equal kUid, and the balanceId leads to the entry above. Four hours of preview
    // and one day of play are what the clock steps in the tests rely on.
    Write("schedule-catalog", R"({"entries": [{"uid": 9000, "balanceId": 90001, "dateSettings": {
        "previewDate": "2025-06-10T08:00:00Z", "startingDay": "2025-06-10T12:00:00Z",
        "endingDay": "2025-06-11T12:00:00Z"}}]})");
  }
  ~LiveWindows() override { EXPECT_THAT(game.Errors(), testing::IsEmpty()); }

  void Write(const std::string& family, const std::string& json) {
    game.WriteAsset("Settings/Remote/live-ops-" + family + "-settings-9000.json", json);
  }

  LiveOpsInstanceStatus Status() {
    return game.Get<LiveOpsManagerModel>().GetLiveOpsInstanceStatus(kUid);
  }
  // Ended is not yet over: the status stays there until the last window has been closed, and then
  // the event is found in the history.
  bool IsOver() {
    return game.Get<LiveOpsManagerData>().liveOpsHistory.Contains(kUid) &&
           Status() == LiveOpsInstanceStatus::Invalid;
  }
  bool IsWindowOpen() { return game.journey.IsShown("titleText"); }
  void AwaitWindow() {
    // A failed ASSERT leaves this helper alone; the test that called it goes on.
    ASSERT_TRUE(game.WaitUntil([&] { return IsWindowOpen(); }, 5));
    game.journey.Wait(2);  // until it has become light
  }
  void Pass(double hours) {
    game.clock.Advance(TimeSpan::FromHours(hours));
    game.journey.Wait(1.2);  // dates are looked at once a second
  }
  void Earn(int coins) {
    game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().Earn(coins,
                                                                    CurrencyEarnSource::Orders);
  }
  // Closes whatever is open in the way that is tried.
  void Close(const std::string& button) {
    // An empty name stands for the Escape key, which By() asks for in one of its two runs.
    if (button.empty()) {
      HudMoves(game).Escape();
    } else {
      game.journey.Press(button);
    }
    game.journey.Wait(0.4);
  }
  void ExpectFreeScreen() {
    EXPECT_FALSE(IsWindowOpen());
    EXPECT_TRUE(game.Get<PriorityTriggerManager>().IsIdle());
  }

  TestGame game;
};

}  // namespace

// Taps, or the Escape key alone.
struct LiveWindowsWays : LiveWindows, testing::WithParamInterface<bool> {
  std::string By(const std::string& button) const { return GetParam() ? button : ""; }
};
INSTANTIATE_TEST_SUITE_P(Live, LiveWindowsWays, testing::Bool());

TEST_P(LiveWindowsWays, LeadFromPreviewToEnd) {
  game.Start();
  AwaitWindow();
  EXPECT_EQ(game.journey.Label("statusText"), "Not quite yet.");
  game.Shot("live-window-preview");
  Close(By("genericButton"));
  ExpectFreeScreen();
  EXPECT_EQ(Status(), LiveOpsInstanceStatus::Preview);
  game.Shot("live-window-announced");

  Pass(4);
  ExpectFreeScreen();  // it began behind the closed window
  // Who is in the game when the event begins gets no window by itself and has to go through the
  // badge; after a restart the window comes unasked.
  game.journey.Press("leftBadgesContainer/button");
  game.journey.Wait(0.4);
  EXPECT_EQ(game.journey.Label("statusText"), "It has begun.");
  Close(By("acceptButton"));
  // Closing the start window counts as acceptance, with Escape too, and the progress window
  // follows at once.
  EXPECT_EQ(Status(), LiveOpsInstanceStatus::InProgress);
  EXPECT_EQ(game.journey.Label("progressText"), "0/10");
  EXPECT_EQ(game.journey.Label("howToEarnText"), "It has begun.");
  Earn(7);
  game.journey.Wait(0.5);
  EXPECT_EQ(game.journey.Label("progressText"), "7/10");
  Close(By("closeButton"));
  ExpectFreeScreen();

  Pass(24);
  EXPECT_EQ(Status(), LiveOpsInstanceStatus::Ended);
  ExpectFreeScreen();
  game.Shot("live-window-over");
  game.journey.Press("leftBadgesContainer/button");
  game.journey.Wait(0.4);
  game.Shot("live-window-end");
  Close(By("genericButton"));
  ExpectFreeScreen();
  EXPECT_TRUE(IsOver());
  EXPECT_FALSE(game.journey.IsShown("leftBadgesContainer/button"));
}

TEST_F(LiveWindows, GoOnWhereTheyWereWhenTheGameWasClosed) {
  game.Start();
  AwaitWindow();
  game.Close();  // with the window open: that is no answer
  game.clock.Advance(TimeSpan::FromHours(4));

  game.Start();
  AwaitWindow();
  EXPECT_EQ(Status(), LiveOpsInstanceStatus::ReadyToStart);
  game.Close();
  game.Start();
  EXPECT_EQ(Status(), LiveOpsInstanceStatus::ReadyToStart);
  AwaitWindow();
  Close("acceptButton");
  Earn(12);
  game.Close();

  game.Start();
  AwaitWindow();
  EXPECT_EQ(game.journey.Label("progressText"), "12/20");
  game.Close();
  // 4 + 30 hours after the first start is past the end, which comes 28 hours after the preview
  // began.
  game.clock.Advance(TimeSpan::FromHours(30));

  game.Start();
  AwaitWindow();
  EXPECT_EQ(game.journey.Label("acknowledgementText"), "That was that.");
  game.Close();
  game.Start();
  EXPECT_EQ(Status(), LiveOpsInstanceStatus::Ended);  // it has not been seen yet
  AwaitWindow();
  Close("closeButton");
  EXPECT_TRUE(IsOver());
  game.Close();
  game.Start();
  // Time enough for a window to come, so that the free screen means something.
  game.journey.Wait(2);
  ExpectFreeScreen();
}
