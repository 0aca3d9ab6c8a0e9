/*
 * Checks the order in which the spiral finds cells, and that it gets to a lone empty cell from
 * anywhere on the board.
 */
#include "board/cells/empty_entry_finder.h"

#include <gtest/gtest.h>

#include "board/testing/board_item_ids.h"
#include "board/testing/test_board.h"

TEST(EmptyEntryFinder, WalksASpiralFromAboveTheCell) {
  TestBoard board;
  board.Start();
  const auto& finder = board.Get<EmptyEntryFinder>();
  const Vec2Int spiral[] = {{4, 3}, {3, 3}, {3, 4}, {4, 4}, {5, 4}, {5, 3}, {5, 2},
                            {4, 2}, {3, 2}, {2, 2}, {2, 3}, {2, 4}, {2, 5}, {3, 5}};
  for (int step = 0; const Vec2Int cell : spiral) {
    // The first nine cells are the start and its neighbours; once they are full the limited search
    // gives null.
    BoardEntryModel* near = step++ < 9 ? &board.At(cell) : nullptr;
    EXPECT_EQ(finder.GetNextAvailableEntry(board.At({4, 3})), &board.At(cell));
    EXPECT_EQ(finder.GetNextAvailableEntry(board.At({4, 3}), true), near);
    // Filling the cell just found sends the next search one cell further.
    board.Put(cell, BoardItemIds::kBolt);
  }
}

TEST(EmptyEntryFinder, ReachesEveryCornerFromEveryCell) {
  TestBoard board;
  board.Start();
  board.Fill(BoardItemIds::kBolt);
  const auto& finder = board.Get<EmptyEntryFinder>();
  EXPECT_EQ(finder.GetNextAvailableEntry(), nullptr);

  for (const Vec2Int corner : {Vec2Int{0, 0}, {0, 6}, {8, 0}, {8, 6}}) {
    board.Clear(corner);
    for (const BoardEntryModel& start : board.Get<BoardGrid>()) {
      // The corner is the only empty cell, so each of the 63 starts must lead to it, even from 8
      // rows away.
      ASSERT_EQ(finder.GetNextAvailableEntry(start), &board.At(corner));
    }
    board.Put(corner, BoardItemIds::kBolt);
  }
}
