/*
 * Plays thousands of random actions on a board and looks for flaws in its cells and its index
 * after each one. DoAnything picks and carries out one action; the test repeats it with and
 * without a screen, then lets the board come to rest and checks that nothing is left in flight. At
 * the end the save is loaded anew and must come out the same.
 */
#include "board/board.h"

#include <gmock/gmock.h>

#include "board/changes/board_entry_indexer.h"
#include "board/flights/board_item_move_instances_manager.h"
#include "board/sale/item_sale_manager_model.h"
#include "board/testing/board_flaws.h"
#include "board/testing/fake_board_screen.h"

namespace {

void DoAnything(TestBoard& board, IRandomProvider& random) {
  // Rows -1 and 9 lie off the main board, so some presses and drags miss it, and `entry` may be
  // null.
  const auto anyCell = [&] { return Vec2Int{random.Range(-1, 10), random.Range(0, 7)}; };
  const Vec2Int cell = anyCell();
  BoardEntryModel* entry = board.Get<BoardGrid>().Find(cell);
  auto& sale = board.Get<ItemSaleManagerModel>();
  auto& screen = board.Get<IBoardModel>();
  ScriptedPointer& finger = board.Pointer();

  // The bounds below are percentages: 25 for a new item, 20 for a drag onto a twin, 20 for a drag
  // anywhere, and so on down to 3 for a board switch.
  const int choice = random.Range(0, 100);
  if (choice < 25) {
    if (entry && !entry->HasItem())
      board.Put(cell, random.Range(100, 103) * 1000 + random.Range(0, 3));
  } else if (choice < 45 && entry && entry->HasItem()) {
    const EntryList& twins = board.Get<BoardEntryIndexer>().EntriesWithId(entry->Item()->Id());
    // The item is among its own twins, so the list is not empty and the drag may end where it
    // began.
    finger.Drag(cell, twins[random.Range(0, static_cast<int>(twins.size()))]->Position());
  } else if (choice < 65) {
    // Draws from 25 to 44 end up here, too, when the cell has no item.
    finger.Drag(cell, anyCell());
  } else if (choice < 73) {
    finger.Tap(cell);
  } else if (choice < 80) {  // and whatever comes next comes in the midst of this drag
    finger.Press(cell);
    finger.MoveTo(anyCell());
  } else if (choice < 84) {
    finger.SetTouchCount(2);
  } else if (choice < 91) {
    (void)sale.Sell();
  } else if (choice < 95) {
    (void)sale.UndoSale();
  } else if (choice < 97) {
    screen.IsOpen() ? screen.Close() : screen.Open();
  } else {
    // One draw in three asks for board 20, the others for the main one, which is often loaded
    // already.
    board.Get<IBoardChangeModel>().TryChangeBoard(random.Range(0, 3) == 0 ? 20 : 0);
  }
  // With 0 to 3 frames the next action often comes before this one has played out.
  board.Frames(random.Range(0, 4));
}

}  // namespace

TEST(BoardModel, StaysSoundWhateverThePlayerDoes) {
  for (const bool hasScreen : {false, true}) {
    TestBoard board;
    board.UseFirstLayout();
    board.AddEventBoard(20, {4, 3});
    board.purse.quests.CompleteUpTo(3);
    board.Start();
    std::optional<FakeBoardScreen> screen;
    if (hasScreen) screen.emplace(board);

    // The fixed seed makes a failure come back at the same action.
    RandomProvider random(7);
    for (int action = 0; action < 10'000; ++action) {
      DoAnything(board, random);
      ASSERT_THAT(FlawsOf(board.Get<BoardGrid>(), board.Get<BoardEntryIndexer>()),
                  testing::IsEmpty())
          << "after action " << action;
    }
    // The last action may have left the finger down in the midst of a drag.
    board.Pointer().Release();
    board.Wait(1);
    EXPECT_FALSE(board.Get<BoardItemMoveInstancesManager>().HasAnyBoardMoveInstance());
    EXPECT_FALSE(board.Get<ItemDragModel>().IsDraggingItem());
    if (screen) {
      EXPECT_TRUE(std::ranges::all_of(screen->drags, &ItemDragInstanceModel::IsDisposed));
    }
    // Shows that the random play did merge, as a run in which little happens would prove nothing.
    EXPECT_GT(board.sounds.mergeLevels.size(), 30u);
    EXPECT_THAT(board.errors, testing::IsEmpty());

    // Starting from what Close() hands over must leave the save unchanged.
    TestBoard again(board.Close());
    again.Start();
    EXPECT_EQ(ToJson(again.save), ToJson(board.save));
  }
}
