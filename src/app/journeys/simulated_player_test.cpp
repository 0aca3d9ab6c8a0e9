/*
 * Lets a simulated player play by himself and checks his pace, his choices and what he spends. A
 * PaceWatcher made before play begins collects quests, cards and pay, while PlayUntil goes on
 * until a condition holds or its limit is reached, and tells which it was. Changed assets are
 * written before play begins.
 */
#include "app/testing/player/simulated_player.h"

#include <gmock/gmock.h>

#include "app/testing/board_screen_moves.h"
#include "app/testing/player/pace.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "orders/kinds/rigged_order_settings.h"
#include "orders/order_manager_model.h"
#include "platform/services/test_store.h"

namespace {

class EachSimulatedPlayer : public testing::TestWithParam<PlayerKind> {};

TEST_P(EachSimulatedPlayer, FinishesTheFirstDayOfTheStoryInHisFirstSitting) {
  TestGame game;
  game.BeginAsStranger();
  SimulatedPlayer player(game, GetParam());
  const PaceWatcher watcher(player);
  player.PlaySitting();

  const Pace& pace = watcher.Seen();
  // Fatal, because quests[0] below needs at least one entry.
  ASSERT_GE(pace.QuestsOfTheFirstSitting(), 5);
  EXPECT_LE(pace.quests[0].secondsPlayed, 90);
  EXPECT_EQ(pace.fewestCards, 3);
  EXPECT_EQ(pace.gemsSpent, 0);
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

// The kind's name becomes part of the test's name, so names must differ and hold nothing but
// letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(Kinds, EachSimulatedPlayer,
                         testing::Values(kCarefulPlayer, kCarelessPlayer, kSlowPlayer),
                         [](const auto& each) { return std::string(each.param.name); });

TEST(SimulatedPlayer, MakesRodsForWhoAsksForFish) {
  constexpr int kSailingBoat = 114002;
  constexpr int kLittleFish = 116001;
  TestGame game;
  const OrderSettings order = {.id = 1, .itemObjectives = {kLittleFish}};
  game.WriteAsset(
      "Settings/Remote/rigged-order-settings.json",
      ToJson(RiggedOrderCollectionSettings{{{.groupId = 1, .maxSlots = 1, .orders = {order}}}}));
  game.Start();
  BoardScreenMoves board(game);
  board.Open();
  board.Put({0, 0}, kSailingBoat);
  SimulatedPlayer player(game);
  const auto& orders = game.Get<IOrderManagerModel>();
  EXPECT_TRUE(player.PlayUntil([&] { return orders.CompletedOrderCount() == 1; }, 200));
}

TEST(SimulatedPlayer, LooksAtTheTownBeforeHeLeaves) {
  TestGame game;
  game.WriteAsset("Settings/VantorelAppLovinSettings.json", "{}");  // no ad brings more energy
  SimulatedPlayer player(game);
  std::vector<std::string> deeds;
  const Subscription touches =
      player.OnTouched.Subscribe([&](const Habit* habit) { deeds.push_back(habit->name); });
  player.PlaySitting();
  // Just the last two deeds count, and end() - 2 needs at least two to be there.
  EXPECT_THAT(std::vector(deeds.end() - 2, deeds.end()),
              testing::ElementsAre("look at the town", "open the board"));
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

TEST(SimulatedPlayer, BuysWithRealMoneyOnlyAsACustomer) {
  for (const PlayerKind& kind : {kShopper, kCustomer}) {
    TestGame game;
    TownMoves(game).StartAfter(13);
    game.wantsGreetings = true;
    SimulatedPlayer player(game, kind);
    const auto& store = game.Get<TestStore>();
    const bool buys = player.PlayUntil([&] { return !store.Sales().empty(); }, 600);
    // The expectation comes from the kind's budget. One without dollars has to reach the limit of
    // 600 with no sale.
    EXPECT_EQ(buys, kind.dollarsAMonth > 0) << kind.name;
    EXPECT_THAT(game.Errors(), testing::IsEmpty());
  }
}

TEST(SimulatedPlayer, SaysSoWhenNoFingerReachesTheGame) {
  TestGame game;
  SimulatedPlayer player(game);
  game.Start();
  const auto glass = game.Engine().input.blockers.Block("a test");
  // The call stands in a lambda because the matcher has to make it itself to catch what it throws.
  // An Error with other words would fail too.
  EXPECT_THAT([&] { player.PlaySitting(); },
              testing::ThrowsMessage<Error>(testing::HasSubstr("finds nothing to touch")));
}

TEST(SimulatedPlayer, PaysAllThirtyQuestsWithOrdersThatPayAsPlanned) {
  if (!Rounds(0, 1)) GTEST_SKIP() << "takes a minute: set DUSKWARD_LONG";
  TestGame game;
  game.BeginAsStranger();
  SimulatedPlayer player(game);
  const PaceWatcher watcher(player);
  // Refers to the watcher's own record, so the loop below sees the quests grow as the days pass.
  // Running out of its 35 days fails the count of 30.
  const Pace& pace = watcher.Seen();
  while (pace.quests.size() < 30 && player.Days() < 35) player.PlayDay();

  EXPECT_EQ(pace.quests.size(), 30u);
  EXPECT_EQ(pace.fewestCards, 3);
  // Allows a quarter of the planned pay either way: for 125 that is 93.75 to 156.25. Dividing by
  // 4.0 keeps the fraction that whole numbers would drop.
  EXPECT_NEAR(pace.pay.at(SectionDifficulty::Easy).Average(), 125, 125 / 4.0);
  EXPECT_NEAR(pace.pay.at(SectionDifficulty::Medium).Average(), 215, 215 / 4.0);
  EXPECT_NEAR(pace.allPay.Average(), 164, 164 / 4.0);
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

}  // namespace
