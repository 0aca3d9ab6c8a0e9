/*
 * Checks that the board on disk is one the player has really had. The first test plays fixed
 * opening merges, closes the game properly and compares the board after a restart. The second
 * makes random moves, kills the game without closing it and demands that the restored board and
 * coins match a state recorded since the last start.
 */
#include <gmock/gmock.h>

#include <set>

#include "app/testing/board_moves.h"
#include "app/testing/test_game.h"
#include "board/sale/item_sale_manager_model.h"
#include "economy/wallets/wallets.h"
#include "toolkit/random.h"

TEST(BoardJourney, PlaysTheFirstMinuteAndKeepsIt) {
  TestGame game;
  game.Start();
  BoardMoves board(game);
  ASSERT_TRUE(board.At({7, 3}).Item()->IsHidden());

  board.Drag({4, 2}, {4, 3});  // two fireflies
  EXPECT_EQ(board.IdAt({4, 2}), 0);
  EXPECT_EQ(board.IdAt({4, 3}), 102001);

  // Merging into the cobweb frees that cell, and it also uncovers the hidden neighbour at {7, 3}.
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

TEST(BoardJourney, KilledAtAnyMomentItIsOneThatThePlayerHasSeenWithTheCoinsOfThatMoment) {
  TestGame game;
  game.WriteAsset("Settings/Remote/sale-unlock-settings.json", "{}");
  BoardMoves board(game);
  // Board and coins are compared as a pair, so a save that mixes the board of one moment with the
  // coins of another is not accepted.
  const auto moment = [&] {
    return std::pair(board.Ids(),
                     game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().Current());
  };
  std::set<decltype(moment())> seen;
  RandomProvider chance(11);
  const std::function<void()> moves[] = {[&] {
                                           // The upper bound is excluded, as the index into the
                                           // moves below also needs, so this lays down 101002 or
                                           // 101003.
                                           board.Put({4, 2}, 101000 + chance.Range(2, 4));
                                         },
                                         [&] {
                                           board.Drag({4, 2}, {4, 3});
                                         },
                                         [&] {
                                           board.Tap({4, 3});
                                         },
                                         [&] { (void)game.Get<ItemSaleManagerModel>().Sell(); },
                                         [&] { (void)game.Get<ItemSaleManagerModel>().UndoSale(); },
                                         [&] { game.journey.Wait(chance.Range(0.0f, 4.0f)); }};

  for (int kill = 0; kill < Rounds(2, 100); ++kill) {
    game.Start();
    // Nothing has been recorded before the first round, so that one is let through.
    ASSERT_TRUE(kill == 0 || seen.contains(moment())) << "after kill " << kill;
    // Forgets the earlier rounds: a restart may not fall back behind the state that was loaded
    // here.
    seen = {moment()};
    for (int move = chance.Range(20, 60); move > 0; --move) {
      moves[chance.Range(0, static_cast<int>(std::size(moves)))]();
      seen.insert(moment());
    }
    game.Kill();
  }
  game.Start();
  EXPECT_TRUE(seen.contains(moment()));
  // Without coins on disk the comparison could succeed without a sale ever having been saved.
  EXPECT_GT(moment().second, 0) << "some sale has reached the disk";
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}
