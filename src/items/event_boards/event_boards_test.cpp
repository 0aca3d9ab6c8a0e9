/*
 * Checks that sources, trades and item charges stay apart between event boards, and when a trade
 * reports a change. The first test switches between two boards in a full game; the second drives
 * one trade alone.
 */
#include <gmock/gmock.h>

#include "items/event_boards/alternative_source.h"
#include "items/event_boards/trading.h"
#include "items/generators/manual_source_item_model.h"
#include "items/testing/test_items.h"

TEST(ItemsOfEventBoards, EachBoardKeepsItsOwnSourceTradeAndCharges) {
  TestItems game;
  auto& sources = game.Get<AlternativeSourceManagerModel>();
  auto& trades = game.Get<TradingManagerModel>();
  game.Start();
  for (const int board : {20, 21}) {
    game.AddEventBoard(board, {7, 7});
    sources.CreateAlternativeSource(board, board, 1);
    // This second call must change nothing; if it took effect, the source would start at 0
    // charges.
    sources.CreateAlternativeSource(board, 0, 9);
    trades.CreateInterface(board, 0, 310000 + board);
    game.Get<IBoardChangeModel>().TryChangeBoard(board);
    game.Put({0, 0}, Items::kToolbox);
  }
  for (int i = 0; i < 10; ++i) {
    // Board 20 gets i = 0 and 5, board 21 the other eight.
    const int board = i % 5 == 0 ? 20 : 21;
    game.Get<IBoardChangeModel>().TryChangeBoard(board);
    sources.ActiveSource()->RemoveCharges(1);
    trades.ActiveInterface()->AddCharges(1);
    game.Use({0, 0});
  }
  // The loop ends on board 21, so its numbers come first: 21 - 8 = 13 charges in the source, 8 in
  // the trade, and 8 uses taken from the toolbox's 100.
  EXPECT_EQ(sources.ActiveSource()->Charges(), 13);
  EXPECT_EQ(trades.ActiveInterface()->Charges(), 8);
  EXPECT_EQ(game.Charges({0, 0}), 92);

  game.Get<IBoardChangeModel>().TryChangeBoard(20);
  // Two rounds here: 20 - 2 = 18, and 98 left in the toolbox.
  EXPECT_EQ(sources.ActiveSource()->Charges(), 18);
  EXPECT_EQ(trades.ActiveInterface()->TradeableItemId(), 310020);
  EXPECT_EQ(game.Charges({0, 0}), 98);

  sources.RemoveAlternativeSource(20);
  // Board 20 is still the active one, so this shows that removal clears the active source without
  // a board change.
  EXPECT_EQ(sources.ActiveSource(), nullptr);
  game.Get<IBoardChangeModel>().TryChangeBoard(0);
  EXPECT_EQ(trades.ActiveInterface(), nullptr);
  EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(ItemsOfEventBoards, ATradeTellsOnlyWhenItFillsOrRunsDry) {
  TradingInterfaceModel trade(20, 0, 310000);
  std::vector<int> told;
  const Subscription watch =
      trade.OnStatusUpdated.Subscribe([&] { told.push_back(trade.Charges()); });
  trade.AddCharges(1);
  trade.AddCharges(1);
  trade.RemoveCharges(1);
  trade.RemoveCharges(1);
  // The stock goes 1, 2, 1, 0, and only the first and last steps cross between empty and filled.
  EXPECT_THAT(told, testing::ElementsAre(1, 0));
}
