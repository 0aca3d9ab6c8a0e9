/*
 * Takes a player through a race of several rounds, from the invitation to the medals, and checks
 * places, prizes and the look of the lanes. The fixture opens the event and sets the clock but
 * does not start the game, so each test can still change settings before Start. After that a race
 * is moved by earning coins for the player and by letting hours pass for the rivals. The window
 * shows the result, and gems and contest state confirm it.
 */
#include <gmock/gmock.h>

#include <algorithm>

#include "app/testing/board_screen_moves.h"
#include "app/testing/hud_moves.h"
#include "app/testing/live_event_moves.h"
#include "app/testing/test_game.h"
#include "catalog/testing/test_catalog.h"
#include "economy/wallets/wallets.h"
#include "liveops/kinds/race/race_interaction.h"
#include "liveops/kinds/race/race_settings.h"
#include "liveops/kinds/race/view/race_views.h"
#include "liveops/settings/live_ops_settings.h"
#include "ui/priority_trigger_manager.h"

namespace {

struct RaceJourney : testing::Test {
  RaceJourney() {
    OpenToEverybody(game, 1300);
    // 180 hours, seven and a half days, advanced while the game has not been started yet.
    game.clock.Advance(TimeSpan::FromHours(7 * 24 + 12));  // to Tuesday, 17 June, in the evening
  }
  // Runs before the members are destroyed, so the game can still be asked for its errors.
  ~RaceJourney() override { EXPECT_THAT(game.Errors(), testing::IsEmpty()); }

  // Looked up anew on each call, so that no test holds on to a contest from before a restart.
  LiveOpsContestProgressionModel& Contest() {
    return InteractionOf<LiveOpsZidezadeClashInteractionModel>(game).Contest();
  }
  int Gems() { return game.Get<IWalletsProvider>().CurrentHC(); }
  void Earn(int coins) {
    game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().Earn(coins,
                                                                    CurrencyEarnSource::Orders);
  }
  // The clock jumps in one step, and the wait afterwards gives the running game time to notice it.
  void Pass(double hours) {
    game.clock.Advance(TimeSpan::FromHours(hours));
    game.journey.Wait(1.2);
  }
  void OpenWindow() {
    game.journey.Press("leftBadgesContainer/button");
    game.journey.Wait(0.7);
  }
  std::vector<LiveOpsCompetitorView*> Lanes() {
    return game.journey.Find("competitorsContainer").Collect<LiveOpsCompetitorView>();
  }
  // The player's own lane is among those looked at, so he would be counted as well once his number
  // has gone.
  int HaveArrived() {  // their tubs show no number any more
    return static_cast<int>(std::ranges::count_if(Lanes(), [](const auto* lane) {
      const auto* bar = lane->FindPart("bar").template Get<CompetitionTrackFillBar>();
      return bar->FindPart("pointsText").opacity == 0;
    }));
  }
  // From the end of a race to its podium.
  void TakePrize(const std::string& picture) {
    game.Film(picture + "-finish", 12, 10);
    ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("claimButton"); }, 5));
    game.journey.Wait(0.3);
    game.Shot(picture + "-place");
    HudMoves(game).Escape();  // it has to be seen
    game.journey.Press("claimButton");
    ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("completeButton"); }, 5));
    game.Film(picture + "-podium", 8, 6);
    game.journey.Wait(1);
    game.Shot(picture + "-podium");
    game.journey.Press("completeButton");
    game.journey.Wait(1.2);
  }

  TestGame game;
};

}  // namespace

TEST_F(RaceJourney, LeadsThroughThreeRoundsToTheMedals) {
  // Has to be set before Start, as the invitation is expected to come up by itself right after it.
  game.wantsGreetings = true;
  game.Start();
  ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("acceptButton"); }, 5));
  game.journey.Wait(2);
  game.Shot("race-start");
  game.journey.Press("acceptButton");
  game.journey.Wait(0.7);
  game.Shot("race-how");
  game.journey.Press("LiveOpsInstructionsUIView/closeButton");
  game.journey.Wait(1);
  game.Shot("race-first");
  Text& name = *Lanes().front()->FindPart("nameText").Get<Text>();
  // Digits can differ in width, so each of them is tried four times over, from Player0000 to
  // Player9999. A height under 50 means that the name has stayed on one line.
  for (char digit = '0'; digit <= '9'; ++digit) {
    name.SetText("Player" + std::string(4, digit));
    EXPECT_LT(name.PreferredSize().y, 50) << name.GetText() << " takes two lines";
  }
  Earn(400);
  game.journey.Wait(1.5);
  // Two hours pass so that the rivals have moved too when the picture is taken.
  Pass(2);
  game.Shot("race-running");
  game.journey.Press("competitorsContainer/badge");
  game.journey.Wait(0.3);
  game.Shot("race-prizes");
  game.journey.Tap({540, 300});
  game.journey.Press("LiveOpsUIView/closeButton");
  game.journey.Wait(0.5);

  // The goal is reached while the window is closed.
  const int gems = Gems();
  // Together with the 400 from before this makes 1400 coins.
  Earn(1000);
  game.journey.Wait(0.5);
  game.Shot("race-badge");
  OpenWindow();
  TakePrize("race-1");
  EXPECT_EQ(Gems(), gems + 5);
  game.Film("race-new-round", 10, 6);
  game.Shot("race-new-round");
  HudMoves(game).Escape();
  game.journey.Wait(0.5);
  EXPECT_EQ(game.journey.Label("interactionContainer/titleText"), "Round II");
  // Rounds count from zero here, so the second round on the screen is number 1.
  EXPECT_EQ(Contest().CurrentRound(), 1);

  // The second one while the game is: three rivals fill the podium in the night.
  game.Close();
  game.clock.Advance(TimeSpan::FromHours(36));
  game.Start();
  ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("competitorsContainer"); }, 5));
  // Other rivals are still on their way, but the race ends with the third arrival. The player, who
  // has earned nothing in this round, is not among the three.
  EXPECT_EQ(HaveArrived(), 3) << "as many as stand on the podium";
  TakePrize("race-2");
  // Unchanged since the first round: this place brings no gems.
  EXPECT_EQ(Gems(), gems + 5);
  game.journey.Press("rayCastButton");
  game.journey.Wait(0.5);

  // The date ends the third, and the others have driven until then.
  Earn(1);
  game.journey.Press("LiveOpsUIView/closeButton");
  Pass(20);
  OpenWindow();
  TakePrize("race-3");
  game.Shot("race-medals");
  EXPECT_TRUE(Contest().IsContestComplete());
  EXPECT_EQ(Contest().PlayerPlacements().back(), 6);
  game.journey.Press("LiveOpsUIView/closeButton");
  game.journey.Wait(0.7);
  game.Shot("race-after");
}

// The parameter is the number of rivals. The player comes on top, so 2 and 8 are tested with 3 and
// 9 lanes.
struct RacesOfAnySize : RaceJourney, testing::WithParamInterface<int> {};
INSTANTIATE_TEST_SUITE_P(Rivals, RacesOfAnySize, testing::Values(2, 8));

TEST_P(RacesOfAnySize, HaveALaneForEachRival) {
  const std::string balance = "Remote/live-ops-balance-catalog-settings-1300";
  auto settings = BuiltInSettings<LiveOpsTemplateBalanceCatalogSettings>(balance);
  // All entries are changed, so it does not matter which of them the event uses. In each only the
  // first round is touched, the one that is played here.
  for (LiveOpsBalanceSettings& each : *settings.entries) {
    auto& contest = *each.progressionSettings.As<LiveOpsRoundsProgressionSettings>();
    auto& race = *contest.roundsSettings.front().As<LiveOpsClashCompetitionProgressionSettings>();
    // Cuts the list down to 2 or fills it up to 8 with copies of the last rival. The list must not
    // be empty.
    race.competitors.resize(GetParam(), race.competitors.back());
  }
  game.WriteAsset("Settings/" + balance + ".json", ToJson(settings));
  game.Start();
  Earn(400);
  Pass(4);
  OpenWindow();
  game.Shot(fmt::format("race-of-{}", GetParam()));
  const Rect track = game.journey.Find("trackBackground").WorldRect();
  ASSERT_EQ(Lanes().size(), GetParam() + 1);
  const float left = Lanes().front()->GetObject().WorldRect().Left() - track.Left();
  const float right = track.Right() - Lanes().back()->GetObject().WorldRect().Right();
  // Equal margins on both sides mean that the lanes stand in the middle of the track, whatever
  // their number.
  EXPECT_NEAR(left, right, 2);
  for (const LiveOpsCompetitorView* lane : Lanes()) {
    const Rect place = lane->GetObject().WorldRect();
    // The intersection equals the lane only if no part of it sticks out of the track.
    EXPECT_EQ(Intersection(place, track), place);
  }
  std::vector<Rect> names;
  for (const LiveOpsCompetitorView* lane : Lanes()) {
    const Text& name = *lane->FindPart("nameText").Get<Text>();
    // The preferred size is measured before scaling, so it has to be multiplied to compare names
    // as they appear on the screen. They may shrink, but not below 0.89.
    const Vec2 scale = name.GetObject().World().scale;
    EXPECT_GE(scale.x, 0.89f);
    const float width = name.PreferredSize().x * scale.x;
    const float height = name.PreferredSize().y * scale.y;
    const Vec2 middle = name.GetObject().WorldCenter();
    // Built around the middle from the size of the text itself: a width of 100 around x = 540
    // begins at 490.
    names.push_back({middle.x - width / 2, middle.y - height / 2, width, height});
  }
  for (size_t i = 1; i < names.size(); ++i) {
    // The inner loop stops before i, so each pair is compared once and no name with itself.
    for (size_t j = 0; j < i; ++j) EXPECT_FALSE(names[i].Overlaps(names[j])) << j << " and " << i;
  }
}

// Killed at each step of a race that is won: the prize is paid once.
TEST_F(RaceJourney, AKilledWinnerFindsHisPrizeOnce) {
  game.wantsGreetings = true;
  game.Start();
  ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("acceptButton"); }, 5));
  game.journey.Wait(2);
  game.journey.Press("acceptButton");
  const int gems = Gems();
  Earn(1300);
  // Without this the first kill could take the victory away with it.
  game.SaveNow();
  for (int round = 0; round < 3; ++round) {
    game.Kill();
    game.Start();
    ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("claimButton"); }, 10));
    game.journey.Wait(2);
    // The first claim is killed at once and unsaved, the second runs for 10 frames and is saved,
    // and the third start only looks. If the prize were paid again after a claim, the gems would
    // be more than 5 ahead.
    if (round < 2) game.journey.Press("claimButton");
    game.journey.Frames(10 * round);
    if (round == 1) game.SaveNow();
  }
  EXPECT_EQ(Gems(), gems + 5);
  // The claim button is still there after the last start, but there is nothing left to pay behind
  // it. Pressing it below just leads on to the podium.
  EXPECT_FALSE(Contest().Race()->HasClaimableRewards());
  game.Shot("race-claimed");
  game.journey.Press("claimButton");
  game.journey.Wait(0.5);
  EXPECT_TRUE(game.journey.IsShown("completeButton"));
}

TEST_F(RaceJourney, OverTheBoardThePrizeFliesToTheRewardBox) {
  game.Start();
  BoardScreenMoves(game).Open();
  Earn(1300);
  game.journey.Wait(0.5);
  // With the board open the event is reached through the board's own row of badges, not the one
  // that OpenWindow presses.
  game.journey.Press("scroll/badges/button");
  ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("claimButton"); }, 5));
  game.journey.Press("claimButton");
  game.Film("race-over-board", 8, 6);
  // Looked at only after the filmed flight, when the target has to be invisible.
  EXPECT_EQ(game.journey.Find("boardButtonAnimator/moveTarget").opacity, 0);
}
