/*
 * Brings a town to the point where a given quest is completed, then watches the stage to see in
 * which order characters and objects come and go. PayFor returns as soon as the quest counts as
 * completed, so the tests see the change that follows.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include <utility>

#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "quests/quest_manager.h"
#include "story/acts/view/act_stage_controller.h"

namespace {

// What a quest does to the town, as it is seen in its act.
class TownChanges : public testing::Test {
 protected:
  void TearDown() override { EXPECT_THAT(game.Errors(), testing::IsEmpty()); }

  // PayFor(3) starts after quest 2 and taps on until the count of completed quests is 3.
  void PayFor(int quest) {
    town.StartAfter(quest - 1);
    town.EarnCoins(1000);
    const IQuestManagerModel& quests = game.Get<IQuestManagerModel>();
    while (quests.CompletedQuestCount() < quest) {
      town.TapOnward();
      game.journey.Wait(0.1);
    }
  }
  TestGame game;
  TownMoves town{game};
};

}  // namespace

TEST_F(TownChanges, DaraComesBeforeTheRockRollsAway) {
  PayFor(3);
  constexpr int kDara = 4;
  const auto& onStage = game.Get<ActStageController>().CharactersInUse();
  EXPECT_TRUE(game.journey.IsShown("rock"));
  ASSERT_TRUE(game.WaitUntil([&] { return onStage.contains(kDara); }, 5));
  EXPECT_TRUE(game.journey.IsShown("rock"));
  game.Film("rock", 40, 6);
  ASSERT_TRUE(game.WaitUntil([&] { return !game.journey.IsShown("rock"); }, 3));
  EXPECT_TRUE(onStage.contains(kDara));
}

TEST_F(TownChanges, TheSignFlickersTwiceAndStaysOn) {
  PayFor(5);
  EXPECT_FALSE(game.journey.IsShown("sign"));
  ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("sign"); }, 5));
  int timesLit = 0;
  bool isLit = false;
  for (int frame = 0; frame < 60; ++frame) {
    // Counts the steps from dark to lit, with half opacity as the border. Lit, dark, lit, dark,
    // lit gives 3: one for each of two flickers and one for staying on.
    const bool wasLit = std::exchange(isLit, game.journey.Find("sign").opacity > 0.5f);
    if (isLit && !wasLit) ++timesLit;
    frame % 3 == 0 ? game.Shot(fmt::format("sign-{:02}", frame)) : game.journey.Frames();
  }
  EXPECT_TRUE(isLit);
  EXPECT_EQ(timesLit, 3);
}
