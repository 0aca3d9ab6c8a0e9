#include <gmock/gmock.h>

#include "board/testing/test_board.h"

TEST(Board, Smoke) {
  TestBoard board;
  board.UseFirstLayout();
  board.Start();
  board.Pointer().Drag({4, 2}, {4, 3});
  EXPECT_EQ(board.IdAt({4, 3}), 102001);
  TestBoard again(board.Close());
  again.Start();
  EXPECT_EQ(again.Ids(), board.Ids());
  EXPECT_THAT(board.errors, testing::IsEmpty());
}
