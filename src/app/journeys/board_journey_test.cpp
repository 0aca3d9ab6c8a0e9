#include <gmock/gmock.h>

#include "app/testing/board_moves.h"
#include "app/testing/test_game.h"

TEST(BoardJourney, PlaysTheFirstMinuteAndKeepsIt) {
  TestGame game;
  game.Start();
  BoardMoves board(game);
  ASSERT_TRUE(board.At({7, 3}).Item()->IsHidden());

  board.Drag({4, 2}, {4, 3});  // two fireflies
  EXPECT_EQ(board.IdAt({4, 2}), 0);
  EXPECT_EQ(board.IdAt({4, 3}), 102001);

  board.Drag({4, 3}, {6, 3});  // the candle, through its cobweb
  EXPECT_EQ(board.IdAt({6, 3}), 102002);
  EXPECT_TRUE(board.At({6, 3}).Item()->IsFree());
  EXPECT_EQ(board.IdAt({7, 3}), 901001);
  EXPECT_TRUE(board.At({7, 3}).Item()->IsFree());

  board.Drag({5, 1}, {5, 4});  // two buckets
  EXPECT_EQ(board.IdAt({5, 4}), 100002);
  board.Settle();

  const std::vector<int> played = board.Ids();
  game.Close();
  game.Start();
  EXPECT_EQ(board.Ids(), played);
  EXPECT_TRUE(board.At({7, 3}).Item()->IsFree());
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}
