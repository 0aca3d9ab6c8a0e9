/*
 * Adds a greeting popup to the game and checks that the test helpers clear it away by themselves,
 * but leave it standing for a test that asks for it.
 */
#include "app/testing/greetings.h"

#include <gmock/gmock.h>

#include "app/testing/board_screen_moves.h"
#include "app/testing/hud_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"

namespace {

struct GreetedGame : TestGame {
  GreetedGame() { AddGreeting(installers); }
};

TEST(Greetings, AreTakenByFingerBeforeATestGoesOn) {
  GreetedGame game;
  TownMoves(game).StartAfter(3);
  EXPECT_EQ(HudMoves(game).OpenScreens(), "");
  BoardScreenMoves(game).Open();
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

TEST(Greetings, StayForATestThatWantsThem) {
  GreetedGame game;
  // Set before Start, so that it already holds when the greeting comes up.
  game.wantsGreetings = true;
  game.Start();
  ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("SimplePopup/closeButton"); }, 2));
  game.Shot("greeting");
  game.journey.Wait(1);
  game.journey.Press("closeButton");
  game.journey.Wait(1);
  EXPECT_EQ(HudMoves(game).OpenScreens(), "");
}

}  // namespace
