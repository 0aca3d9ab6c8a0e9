/*
 * Plays sales on a test board: items are put on cells, tapped to select them, then sold and taken
 * back. The tests follow coins, cells, selection and the reward box, and go through what ends an
 * undo and what the rules refuse.
 */
#include "board/sale/item_sale_manager_model.h"

#include <gmock/gmock.h>

#include "board/input/item_selection_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "board/sale/sale_rules.h"
#include "board/testing/board_item_ids.h"
#include "board/testing/test_board.h"
#include "catalog/board_item_settings_provider.h"
#include "catalog/testing/test_catalog.h"

using namespace BoardItemIds;
using testing::ElementsAre;

namespace {
// Each test gets a fixture of its own. The board is declared first, since sale and coins are taken
// from it.
struct ItemSale : testing::Test {
  ItemSale() {
    board.Start();
    board.purse.quests.CompleteUpTo(1);
  }

  bool Sell(Vec2Int cell, int id) {
    board.Put(cell, id);
    // Sell works on the selection, so the tap has to come after the item is there.
    board.Pointer().Tap(cell);
    return sale.Sell();
  }
  // Asks the rules alone, so the item stays on the board for the next check.
  bool CanSell(Vec2Int cell) { return board.Get<SaleRules>().CanSell(*board.At(cell).Item()); }

  TestBoard board;
  ItemSaleManagerModel& sale = board.Get<ItemSaleManagerModel>();
  ICurrencyWalletModel& coins = board.purse.Coins();
};
}  // namespace

TEST_F(ItemSale, TwoPressesSellOnceAndUndoOnce) {
  const ItemUniqueId hammer = board.Put({0, 0}, kHammer).UniqueId();
  board.Pointer().Tap({0, 0});
  EXPECT_TRUE(sale.Sell());
  EXPECT_FALSE(sale.Sell());
  EXPECT_EQ(coins.Current(), 10);
  EXPECT_EQ(board.Count(kHammer), 0);

  // 10 from the sale and 100 here make 110; the undo takes 10 back and leaves 100.
  coins.Earn(100, CurrencyEarnSource::Unknown);
  EXPECT_TRUE(sale.UndoSale());
  EXPECT_FALSE(sale.UndoSale());
  EXPECT_EQ(coins.Current(), 100);
  // The unique id shows that the very same hammer is back, not a new one.
  EXPECT_EQ(board.At({0, 0}).Item()->UniqueId(), hammer);
  EXPECT_EQ(board.Get<ItemSelectionModel>().SelectedEntry(), &board.At({0, 0}));
}

TEST_F(ItemSale, UndoSendsWhatHasTakenTheCellToTheRewardBox) {
  Sell({0, 0}, kHammer);
  // Put without a tap: selecting the bolt would drop the sold hammer and its undo.
  board.Put({0, 0}, kBolt);
  EXPECT_FALSE(sale.Sell()) << "a second press does not mean the newcomer";
  EXPECT_TRUE(sale.UndoSale());
  EXPECT_EQ(board.IdAt({0, 0}), kHammer);
  EXPECT_THAT(board.Get<RewardInventoryModel>().Items(), ElementsAre(kBolt));
}

TEST_F(ItemSale, UndoEndsWithTheCoinsAnotherSelectionOrALoad) {
  int changes = 0;
  const auto watch = sale.OnSaleUndoStateChanged.Subscribe([&] { ++changes; });
  const std::function<void()> endings[] = {
      [&] { EXPECT_TRUE(coins.Spend(1)); }, [&] { EXPECT_TRUE(coins.SpendSilent(1)); },
      [&] {
        board.Pointer().Tap({5, 5});
      },
      [&] { board.Get<IBoardChangeModel>().TryChangeBoard(0); }};
  board.Put({5, 5}, kBolt);
  for (const auto& end : endings) {
    // With only the 10 coins of this sale in the wallet, spending 1 leaves 9, too few to undo.
    coins.ResetWallet();
    Sell({0, 0}, kHammer);
    EXPECT_TRUE(sale.CanUndoSale());
    end();
    EXPECT_FALSE(sale.UndoSale());
    EXPECT_EQ(board.Count(kHammer), 0);
  }
  // Only Spend raises the event. SpendSilent shows when the wallet is asked, and the other two
  // endings drop the sale without it.
  EXPECT_EQ(changes, 1);
}

TEST_F(ItemSale, WhatAnEventHasTakenWithItDoesNotComeBack) {
  constexpr int kEvent = 1500;
  auto& catalog = board.Get<IBoardItemSettingsProvider>();
  const std::vector<BoardItemSettings> kites = TestCatalog::KiteDay().items;
  catalog.SubscribeItemSettings(kEvent, kites);
  EXPECT_TRUE(Sell({0, 0}, kites.front().id));
  EXPECT_TRUE(sale.CanUndoSale());
  bool isTold = false;
  const auto watch = sale.OnSaleUndoStateChanged.Subscribe([&] { isTold = true; });
  // The coins are still there; the undo closes because the catalog no longer finds the sold kite.
  catalog.UnsubscribeSettings(kEvent);
  EXPECT_TRUE(isTold);
  EXPECT_FALSE(sale.UndoSale());
  EXPECT_FALSE(board.At({0, 0}).HasItem());
}

TEST_F(ItemSale, TheBestGeneratorOfAFamilyAndWhatIsNotFreeStay) {
  // A bucket is only a part, so it stays until its family has a generator, here the toolbox. The
  // toolbox in turn stays until the higher cabinet lies beside it.
  board.Put({0, 0}, kBucket);
  EXPECT_FALSE(CanSell({0, 0}));
  board.Put({0, 1}, kToolbox);
  EXPECT_TRUE(CanSell({0, 0}));
  EXPECT_FALSE(CanSell({0, 1}));
  board.Put({0, 2}, kToolCabinet);
  EXPECT_TRUE(CanSell({0, 1}));
  EXPECT_FALSE(CanSell({0, 2}));
  board.At({0, 1}).Item()->PersistentData().manualSource.isBlocked = true;
  EXPECT_FALSE(CanSell({0, 1}));

  board.Put({1, 0}, kBolt, kCobweb);
  EXPECT_FALSE(CanSell({1, 0}));
  // An empty bag may go; a single item inside keeps it.
  auto& bag = board.Put({1, 1}, kPaperBags).PersistentData().backpackItemData.OrNew();
  EXPECT_TRUE(CanSell({1, 1}));
  bag.items.push_back(PersistentBoardItemData::New(kBolt));
  EXPECT_FALSE(CanSell({1, 1}));

  // Even a plain bolt is refused on the event board.
  board.AddEventBoard(20, {2, 2});
  board.Get<IBoardChangeModel>().TryChangeBoard(20);
  EXPECT_FALSE(Sell({0, 0}, kBolt));
}
