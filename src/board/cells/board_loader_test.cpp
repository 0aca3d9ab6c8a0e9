/*
 * Drives the loader through whole test boards: a first layout, a restart, a faulty layout, and
 * items the catalog loses and regains. A restart is played by closing one TestBoard and making the
 * next from what Close returns. The board has 9 rows of 7 cells, 63 in all, so the count of cells
 * with id 0 tells how many items stand.
 */
#include "board/cells/board_loader.h"

#include <gmock/gmock.h>

#include "board/reward_box/reward_inventory_model.h"
#include "board/testing/board_item_ids.h"
#include "board/testing/test_board.h"

using namespace BoardItemIds;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

static BoardData& MainBoardOf(GameContextData& map) {
  return *map.indexedBoardContextDatas.At(0).boardData;
}

TEST(BoardLoader, LaysOutANewBoardAsItsTableSays) {
  TestBoard board;
  board.UseFirstLayout();
  board.Start();

  EXPECT_EQ(board.Get<BoardGrid>().Rows(), 9);
  EXPECT_EQ(board.Get<BoardGrid>().Columns(), 7);
  // 8 empty cells of 63 leave 55 items.
  EXPECT_EQ(board.Count(0), 8);
  const struct {
    Vec2Int cell;
    int id;
    LockedItemData lock;
  } cells[] = {{{4, 2}, kFirefly, LockedItemData::New()},
               {{6, 3}, kCandle, kCobweb},
               {{7, 3}, 901001, kHidden},
               {{0, 6}, kBucket, {.isLocked = true, .isHidden = true, .hiddenItemId = 990000}}};
  for (const auto& [cell, id, lock] : cells) {
    EXPECT_EQ(board.IdAt(cell), id);
    EXPECT_EQ(board.At(cell).Item()->PersistentData().lockedItemData, lock);
  }
  EXPECT_THAT(board.errors, IsEmpty());
}

TEST(BoardLoader, KeepsEveryRecordOverARestartAndNeverRefillsAnEmptiedBoard) {
  TestBoard board;
  board.Start();
  // The reference is taken before the item moves and written through afterwards, which works only
  // if the move leaves the record where it is.
  PersistentBoardItemData& luggage = board.Put({1, 2}, kHandbag).PersistentData();
  board.Put({0, 0}, kPaperBags).PersistentData().backpackItemData =
      BackpackItemData{{PersistentBoardItemData::New(kBolt)}};
  board.Drop({1, 2}, {8, 6});
  luggage.manualSource.currentItemCharges = 3;  // it is still the record in the save
  luggage.chestForcedDrops = {{2, kCoin}};
  EXPECT_EQ(luggage.currentChestState, ChestState::Closed);
  EXPECT_EQ(luggage.timeCreated, board.purse.clock.UtcNow());

  TestBoard again(board.Close(TimeSpan::FromHours(1)));
  again.UseFirstLayout();
  again.Start();
  // 63 less the two items put down. Had the loader taken the save for a new board, the first
  // layout would have filled it.
  EXPECT_EQ(again.Count(0), 61);
  EXPECT_EQ(again.At({8, 6}).Item()->PersistentData(), luggage);
  EXPECT_EQ(again.At({0, 0}).Item()->PersistentData().backpackItemData->items.at(0).id, kBolt);
}

TEST(BoardLoader, SkipsWhatAFirstLayoutGetsWrong) {
  TestBoard board;
  board.Settings<FirstBoardCatalogSettings>().Set(
      {{{.id = 7, .hasItem = true}, {.id = kBolt, .hasItem = true}}});
  board.Start();

  EXPECT_EQ(board.IdAt({0, 1}), kBolt);
  EXPECT_EQ(board.Count(0), 62);
  // Entry one is skipped but keeps its cell, so the bolt stands at {0, 1}. The second error comes
  // when the third cell finds no entry.
  EXPECT_THAT(board.errors, ElementsAre(HasSubstr("unknown item 7"), HasSubstr("after 2 cells")));
}

TEST(BoardLoader, GivesLostItemsBackOnceTheCatalogKnowsThemAgain) {
  TestBoard first;
  first.Start();
  first.Put({0, 0}, kPaperBags).PersistentData().backpackItemData =
      BackpackItemData{{PersistentBoardItemData::New(kBolt)}};
  first.Put({0, 1}, 300000);  // of an event
  first.Put({0, 2}, kFirefly);

  TestBoard lacking(first.Close());
  ItemCatalog fewer = MakeCatalog(TestCatalog::MainBoard());
  fewer.Remove(kPaperBags);
  fewer.Remove(300000);
  lacking.purse.catalog.settings.Set(fewer);
  lacking.Start();
  // Only the firefly is left. The bag and the event item wait in cachedEntries, the bolt inside
  // the bag's record, so the size is 2 and not 3.
  EXPECT_EQ(lacking.Count(0), 62);
  EXPECT_EQ(MainBoardOf(lacking.save).cachedEntries.size(), 2u);
  EXPECT_FALSE(lacking.Get<RewardInventoryModel>().HasItems());
  EXPECT_EQ(lacking.errors.at(0),
            "Cannot generate board item with id 201000. ItemData will be cached.");

  TestBoard whole(lacking.Close());
  whole.Start();
  // The bag comes before what was in it. The event item is not given back, though it too has left
  // cachedEntries.
  EXPECT_THAT(whole.Get<RewardInventoryModel>().Items(), ElementsAre(kPaperBags, kBolt));
  EXPECT_THAT(MainBoardOf(whole.save).cachedEntries, IsEmpty());
  EXPECT_EQ(whole.Count(0), 62);
}
