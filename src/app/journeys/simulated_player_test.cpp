#include "app/testing/player/simulated_player.h"

#include <gmock/gmock.h>

#include "app/testing/player/pace.h"
#include "app/testing/test_game.h"

namespace {

class EachSimulatedPlayer : public testing::TestWithParam<PlayerKind> {};

TEST_P(EachSimulatedPlayer, FinishesTheFirstDayOfTheStoryInHisFirstSitting) {
  TestGame game;
  game.BeginAsStranger();
  SimulatedPlayer player(game, GetParam());
  const PaceWatcher watcher(player);
  player.PlaySitting();

  const Pace& pace = watcher.Seen();
  ASSERT_GE(pace.QuestsOfTheFirstSitting(), 5);
  EXPECT_LE(pace.quests[0].secondsPlayed, 90);
  EXPECT_EQ(pace.fewestCards, 3);
  EXPECT_EQ(pace.gemsSpent, 0);
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(Kinds, EachSimulatedPlayer,
                         testing::Values(kCarefulPlayer, kCarelessPlayer, kSlowPlayer),
                         [](const auto& each) { return std::string(each.param.name); });

}  // namespace
