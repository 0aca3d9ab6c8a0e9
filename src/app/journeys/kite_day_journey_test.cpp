/*
 * Plays one timed event through a whole simulated game: board items become points, points reach
 * the steps of a reward ladder, and the rewards are claimed by tapping. The fixture sets the clock
 * and silences other events before a test starts the game with StartAfter; its helpers then read
 * event, points, energy and coins afresh from the running game. The tests cover normal play, items
 * left over at the end, another language, kills at random moments and very large goals.
 */
#include <gmock/gmock.h>

#include <random>

#include "app/testing/live_event_moves.h"
#include "app/testing/order_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/text_places.h"
#include "app/testing/town_moves.h"
#include "board/reward_box/reward_inventory_model.h"
#include "catalog/testing/test_catalog.h"
#include "economy/energy/energy.h"
#include "economy/wallets/wallets.h"
#include "events/almanac/almanac_model.h"
#include "liveops/kinds/vertical_dash/vertical_dash_interaction.h"
#include "liveops/settings/live_ops_settings.h"
#include "options/game_settings_model.h"

namespace {

using testing::IsEmpty;

constexpr int kToolbox = 100002;
constexpr int kLeaf = 301000, kKite = 301001, kRocket = 301003;

// It is Sunday of an even week: Dara has begun last evening.
struct KiteDay : testing::Test {
  KiteDay() {
    // The clock moves before a test starts the game, so the event is under way at the first start.
    // With these four silenced, Event() can take the first running one without asking which it is.
    game.clock.Advance(TimeSpan::FromDays(5));
    for (const int other : {1300, 1400, 1900, 2000}) SilenceEvent(game, other);
  }
  // The body runs before the members are destroyed, so game can still be asked, even after a
  // failed ASSERT.
  ~KiteDay() override { EXPECT_THAT(game.Errors(), IsEmpty()); }

  // Null once no event runs. Points() dereferences the result unchecked, so call it only while one
  // is running.
  LiveOpsModel* Event() {
    const auto events = game.Get<LiveOpsManagerModel>().RunningLiveOps();
    return events.empty() ? nullptr : events.front();
  }
  const LiveOpsSimpleRewardTrackProgressionModel& Track() {
    return InteractionOf<LiveOpsVerticalDashInteractionModel>(game).Track();
  }
  int Points() { return Event()->CurrentPoints(); }
  int Energy() { return game.Get<IEnergyModel>().CurrentEnergy(); }
  int Coins() { return game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().Current(); }
  bool IsRewardShown() { return game.journey.IsShown("MultipleEarnedItemView/overlay"); }
  void Collect(int itemId) {
    const Vec2Int cell = board.Give(itemId);
    board.Use(cell);
    board.Rest();
  }
  // Until the ladder lies still.
  int TakeRewards(const std::string& film) {
    int taken = 0;
    // Without the second wait one overlay could be counted twice. The loop ends when none comes
    // within 6, so two rewards mean a third, vain wait and a result of 2.
    while (game.WaitUntil([&] { return IsRewardShown(); }, 6)) {
      game.Shot(fmt::format("{}-{}", film, ++taken));
      game.journey.Tap({540, 1000});
      game.WaitUntil([&] { return !IsRewardShown(); }, 3);
    }
    return taken;
  }

  TestGame game;
  TownMoves town{game};
  OrderMoves board{game};
};

}  // namespace

TEST_F(KiteDay, IsPlayedFromItsBadgeToItsEnd) {
  town.StartAfter(14);
  ASSERT_TRUE(Event());
  EXPECT_EQ(Event()->Status(), LiveOpsInstanceStatus::InProgress);
  game.Shot("kite-1-map");
  game.journey.Press("DefaultLiveOpsNotificationBadgeUIView/button");
  game.journey.Wait(0.7);
  game.Shot("kite-2-ladder");
  game.journey.Press("goToBoardButton");
  board.Rest();
  game.Shot("kite-3-board");

  // Leaves fall out of the toolbox.
  game.Get<IEnergyModel>().SetInfiniteEnergyActive(true);
  const Vec2Int toolbox = board.Give(kToolbox);
  // The board is wiped at taps 0, 8, 16 and so on to make room, and the toolbox, wiped with the
  // rest, is put back. The condition is checked before each wipe, so a leaf that has appeared is
  // not cleared away.
  for (int tap = 0; tap < 300 && board.FreeCellsWith(kLeaf).empty(); ++tap) {
    if (tap % 8 == 0) {
      for (const BoardEntryModel& full : game.Get<BoardGrid>()) board.Clear(full.Position());
      board.Put(toolbox, kToolbox);
    }
    board.Use(toolbox);
  }
  game.Film("kite-4-leaf", 8, 5);
  ASSERT_FALSE(board.FreeCellsWith(kLeaf).empty());
  for (const BoardEntryModel& full : game.Get<BoardGrid>()) board.Clear(full.Position());
  board.Rest();

  // Two are a kite, and it flies to the badge.
  board.Put({0, 0}, kLeaf);
  board.Put({0, 1}, kLeaf);
  board.Drag({0, 0}, {0, 1});
  board.Rest();
  EXPECT_EQ(board.IdAt({0, 1}), kKite);
  board.Tap({0, 1});
  game.journey.Wait(0.3);
  game.Shot("kite-5-selected");
  board.Use({0, 1});
  game.Film("kite-5-flies", 12, 6);
  board.Rest();
  EXPECT_EQ(Points(), 3);

  // The first two steps wait for him, and are shown one by one.
  Collect(kRocket);
  Collect(kRocket);
  // The kite gave 3, so the two rockets bring 32, which is 16 each.
  EXPECT_EQ(Points(), 35);
  EXPECT_EQ(Track().UnclaimedRewards().size(), 2u);
  game.journey.Wait(1.5);
  game.Shot("kite-6-ready");
  const int energy = Energy(), coins = Coins();
  game.journey.Press("collectibleIcon");
  game.Film("kite-7-step", 20, 6);
  EXPECT_EQ(TakeRewards("kite-8-reward"), 2);
  game.Shot("kite-9-shown");
  EXPECT_EQ(Energy(), energy + 15);
  EXPECT_EQ(Coins(), coins + 60);
  EXPECT_TRUE(game.Get<RewardInventoryModel>().ContainsItem(200000));
  EXPECT_THAT(Track().UnclaimedRewards(), IsEmpty());
  game.journey.Press("LiveOpsUIView/closeButton");
  game.journey.Wait(1);

  // All the others at once; with the last he has seen the end.
  game.Get<LiveOpsManagerModel>().ForceEarnLiveOpsPoints(Event()->Uid(), 200);
  game.journey.Wait(1);
  EXPECT_EQ(Event()->Status(), LiveOpsInstanceStatus::InProgress);
  game.Get<ZidezadePassEventModel>().Start();  // or the Almanac would greet him first
  // Saved right before the kill, so the restart finds the points. Greetings are switched on before
  // Start because the ladder has to open by itself this time.
  game.SaveNow();
  game.Kill();
  game.wantsGreetings = true;
  game.Start();
  ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("LiveOpsUIView"); }, 5));
  game.Film("kite-start", 24, 10);
  EXPECT_EQ(TakeRewards("kite-10-reward"), 3);
  game.journey.Wait(1);
  game.Shot("kite-11-over");
  // An ended event is still among the running ones. Only after the button below is pressed does
  // Event() become null.
  EXPECT_EQ(Event()->Status(), LiveOpsInstanceStatus::Ended);
  EXPECT_EQ(game.journey.Label("acknowledgementText"), "That was that.");
  game.journey.Press("genericButton");
  game.journey.Wait(0.5);
  EXPECT_FALSE(Event());
}

TEST_F(KiteDay, LeavesStayOverARestartAndAreCountedWhenItIsOver) {
  town.StartAfter(14);
  board.Open();
  board.Rest();
  for (const BoardEntryModel& full : game.Get<BoardGrid>()) board.Clear(full.Position());
  for (int column = 0; column < 3; ++column) board.Put({0, column}, kKite);
  board.Rest();
  game.Close();
  game.Start();
  board.Open();
  board.Rest();
  EXPECT_EQ(board.FreeCellsWith(kKite).size(), 3u);
  EXPECT_EQ(Points(), 0);

  game.clock.Advance(TimeSpan::FromDays(2));
  game.Film("kite-end", 12, 6);
  board.Rest();
  EXPECT_THAT(board.FreeCellsWith(kKite), IsEmpty());
  // Counted singly at 3 points, three kites would give 9; the expected sum is 10, so plain adding
  // up fails here.
  EXPECT_EQ(Points(), 7 + 3);
  EXPECT_TRUE(Track().HasUnclaimedRewards());
  game.journey.Wait(2);
  game.Shot("kite-end-waits");
  game.journey.Press("collectibleIcon");
  game.Film("kite-end-opens", 10, 10);
  EXPECT_EQ(TakeRewards("kite-end-reward"), 1);
  game.journey.Wait(1);
  EXPECT_EQ(Event()->Status(), LiveOpsInstanceStatus::Ended);
}

TEST_F(KiteDay, SpeaksPortuguese) {
  town.StartAfter(14);
  game.Get<IGameSettingsModel>().ChangeLanguage("pt-BR");
  ASSERT_TRUE(game.WaitForReload());
  game.journey.Wait(2);
  game.journey.Press("DefaultLiveOpsNotificationBadgeUIView/button");
  game.journey.Wait(1);
  game.Shot("kite-pt");
  EXPECT_EQ(game.journey.Label("descriptionText"), "Pipas de folhas, folhas de geradores.");
}

// Whenever the game dies: each step is paid once, and none is lost.
TEST_F(KiteDay, DiesAtBadMoments) {
  town.StartAfter(14);
  std::mt19937 random(7);
  const auto upTo = [&](int end) { return static_cast<int>(random() % end); };
  for (int round = 0; round < Rounds(4, 60); ++round) {
    const int energy = Energy(), coins = Coins();
    game.Get<LiveOpsManagerModel>().ForceEarnLiveOpsPoints(Event()->Uid(), 15);
    ASSERT_EQ(Points(), 15);
    int kills = 0;
    // Both are asked, so the loop goes on while an overlay is up even if nothing is left to claim.
    // Each turn draws 0 to 59 moments of 0.1 and taps an overlay about one time in three, so the
    // kill can fall before or after a tap.
    while (Track().HasUnclaimedRewards() || IsRewardShown()) {
      if (!game.journey.IsShown("LiveOpsUIView")) {
        game.journey.Press("DefaultLiveOpsNotificationBadgeUIView/button");
      }
      for (int moment = upTo(60); moment > 0; --moment) {
        game.journey.Wait(0.1);
        if (IsRewardShown() && upTo(3) == 0) game.journey.Tap({540, 1000});
      }
      // Checked before the kill, so a round has at most 20 kills and cannot run forever.
      if (++kills > 20) break;
      game.Kill();
      game.Start();
    }
    game.journey.Wait(2);
    EXPECT_EQ(Energy() - energy, 15) << round;
    EXPECT_EQ(Coins() - coins, 60) << round;
    game.Close();
    // Two weeks on it is an even week again. The next round expects exactly 15 points after
    // earning 15, so the event that returns must start from 0.
    game.clock.Advance(TimeSpan::FromDays(14));
    game.Start();
    ASSERT_TRUE(Event());
  }
}

TEST_F(KiteDay, HasRoomForThousandsOfPointsOnItsLadder) {
  const std::string balance = "Remote/live-ops-balance-catalog-settings-1500";
  auto settings = BuiltInSettings<LiveOpsTemplateBalanceCatalogSettings>(balance);
  for (LiveOpsBalanceSettings& each : *settings.entries) {
    auto& track = *each.progressionSettings.As<LiveOpsSimpleRewardTrackProgressionSettings>();
    // A step at 10 would now stand at 10000. The settings are written before the game starts, so
    // that the ladder is built from them.
    for (RewardTrackRewardSettings& step : track.rewards) step.pointsGoal *= 1000;
  }
  game.WriteAsset("Settings/" + balance + ".json", ToJson(settings));
  town.StartAfter(14);
  Event()->Points().Earn(9999);
  game.journey.Press("DefaultLiveOpsNotificationBadgeUIView/button");
  game.journey.Wait(0.7);
  game.Shot("kite-thousands");
  // Only texts named labelText are judged here; others beyond their place do not fail the test.
  EXPECT_THAT(TextsBeyondTheirPlace(game.journey.Find("LiveOpsVerticalDashInteractionUIState")),
              testing::Not(testing::Contains(testing::HasSubstr("labelText"))));
}
