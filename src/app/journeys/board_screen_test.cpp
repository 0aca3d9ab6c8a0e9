#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/testing/board_screen_moves.h"
#include "app/testing/test_game.h"

using testing::IsEmpty;

TEST(BoardScreenJourney, Look) {
  TestGame game;
  game.Start();
  game.journey.Wait(2.5);
  BoardScreenMoves board(game);
  board.Open();
  game.journey.Wait(0.5);
  game.Shot("board-start");
  board.Lift({4, 2});
  board.MoveTo(Vec2Int{4, 3});
  game.journey.Frames(8);
  game.Shot("board-hover");
  board.Release();
  game.Film("merge", 16, 2);
  game.journey.Wait(1);
  board.Drag({4, 3}, {6, 3});
  game.Film("cobweb", 16, 2);
  game.journey.Wait(1);
  game.Shot("board-after");
  EXPECT_THAT(board.WrongCells(), IsEmpty());
  EXPECT_THAT(game.Errors(), IsEmpty());
}
