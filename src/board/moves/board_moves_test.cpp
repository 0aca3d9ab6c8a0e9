/*
 * Plays merges and pushes on a whole TestBoard and checks the cells, sounds, analytics and flights
 * that follow. Most tests put items down, drop one on another and look at the result. Cells are
 * given as row and column. MergeTwo uses the same two cells each time, so what an earlier merge
 * left there is overwritten.
 */
#include <gmock/gmock.h>

#include "board/board_change_notifier.h"
#include "board/discovery/item_discovery_tracker.h"
#include "board/flights/board_item_move_instances_manager.h"
#include "board/input/item_selection_model.h"
#include "board/item_rules.h"
#include "board/moves/board_item_movement_manager_model.h"
#include "board/moves/soft_currency_drop_state_manager.h"
#include "board/testing/board_item_ids.h"
#include "board/testing/fake_board_screen.h"

using namespace BoardItemIds;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {
// Stands for a generator's charges.
struct ChargedPart : ItemPart {
  // A negative charge makes the item refuse to merge.
  bool CanMerge() const override { return charges >= 0; }
  void TakeOver(const BoardItemModel& origin, const BoardItemModel& destination) override {
    // Needs the part on both items; two fresh ones give 1 + 1 = 2.
    charges = origin.Part<ChargedPart>()->charges + destination.Part<ChargedPart>()->charges;
  }
  int charges = 1;
};

// A rate of 1 takes chance out of the drop, so coins can be counted exactly. The ration still
// holds: two stacks, then a recharge of 600 seconds.
void DropCoinsAlways(TestBoard& board) {
  board.purse.quests.CompleteUpTo(3);
  board.Settings<SoftCurrencyDropSettings>().Set(
      {.dropStacks = 2, .dropRecharge = 600, .dropRate = 1});
}

// The result lies on {4, 3}, and {4, 2} is left empty for a reward.
void MergeTwo(TestBoard& board, int id) {
  board.Put({4, 2}, id);
  board.Put({4, 3}, id);
  board.Drop({4, 2}, {4, 3});
}
}  // namespace

TEST(Merge, UncoversItsFourNeighboursAndDiscoversWhatItSees) {
  TestBoard board;
  board.Start();
  const auto& discovery = board.Get<IItemDiscoveryTracker>();
  board.Put({0, 0}, kBolt);
  // The cobweb only stops this item from being dragged. It can still be the target, which the two
  // drops below show.
  board.Put({4, 3}, kBolt, kCobweb);
  const auto& above = board.Put({3, 3}, kCoin, kHidden);
  // Both locked and hidden: a merge next to it takes away only the hiding.
  const auto& right = board.Put({4, 4}, kCandle, {.isLocked = true, .isHidden = true});
  const auto& diagonal = board.Put({3, 4}, kSaw, kHidden);
  EXPECT_FALSE(discovery.HasItemBeenDiscovered(kCoin));

  board.Drop({4, 3}, {0, 0});
  EXPECT_EQ(board.IdAt({0, 0}), kBolt) << "what a cobweb holds is not dragged";
  board.Drop({0, 0}, {4, 3});

  EXPECT_EQ(board.IdAt({4, 3}), kScrewdriver);
  EXPECT_TRUE(board.At({4, 3}).Item()->IsFree());
  EXPECT_TRUE(above.IsFree());
  EXPECT_TRUE(right.IsLocked() && !right.IsHidden());
  EXPECT_TRUE(diagonal.IsHidden());
  // The candle is missing here although it counts as discovered below, because it is seen but
  // still locked.
  EXPECT_EQ(discovery.UnlockedItemIds(), (OrderedSet<int>{kBolt, kScrewdriver, kCoin}));
  EXPECT_TRUE(discovery.HasItemBeenDiscovered(kCandle));
  EXPECT_FALSE(discovery.HasItemBeenDiscovered(kSaw));
  EXPECT_EQ(board.Get<ItemSelectionModel>().SelectedEntry(), &board.At({4, 3}));
  EXPECT_THAT(board.sounds.mergeLevels, ElementsAre(2));
  EXPECT_EQ(board.purse.analytics.Count("merged_item"), 0);
}

TEST(Merge, AsksTheSpecialItemsFirstAndLetsTheResultTakeOver) {
  TestBoard board;
  board.Get<ItemKinds>().Add(ItemKind::ManualSource,
                             {.makePart = [](auto&) { return std::make_unique<ChargedPart>(); }});
  board.Start();
  // Gives a tool cabinet on {4, 3}, which the next drop uses as its target.
  MergeTwo(board, kToolbox);
  EXPECT_EQ(board.At({4, 3}).Item()->Part<ChargedPart>()->charges, 2);
  EXPECT_EQ(board.purse.analytics.Count("merged_item"), 1);

  // The charge of -1 forbids the merge, so both cabinets stay on the board.
  board.Put({0, 0}, kToolCabinet).Part<ChargedPart>()->charges = -1;
  board.Drop({0, 0}, {4, 3});
  EXPECT_EQ(board.Count(kToolCabinet), 2);

  std::string asked;
  auto& rules = board.Get<ItemRules>();
  // Added in the reverse of the order in which they are asked, so the result cannot come from the
  // order of adding. The comma notes the name first and then gives the answer.
  rules.Add(DropAnswer::Mirror, [&](auto&, auto&) { return asked += "mirror ", true; });
  rules.Add(DropAnswer::Scissor, [&](auto&, auto&) { return asked += "scissors ", true; });
  rules.Add(DropAnswer::Backpack, [&](auto&, auto&) { return asked += "bag ", false; });
  MergeTwo(board, kBolt);
  // The bag declines and the scissors accept, so the mirror is not asked and the bolts do not
  // merge.
  EXPECT_EQ(asked, "bag scissors ");
  EXPECT_EQ(board.Count(kBolt), 2);
}

TEST(Merge, IsReportedAndHeardAfterItsRewardsAndBeforeItsBatch) {
  TestBoard board;
  board.Start();
  board.Put({0, 0}, kBucket);
  board.Put({0, 1}, kBucket);
  std::vector<size_t> heard;
  // Adds reports and sounds together: 0 means neither has happened yet, 2 means one of each.
  const auto listen = [&] {
    heard.push_back(board.purse.analytics.Count("merged_item") + board.sounds.mergeLevels.size());
  };
  // The bubble maker serves as a probe for the moment of the rewards. It answers null, so no
  // bubble is laid.
  board.Get<ItemRules>().SetBubbleMaker([&](auto&) { return listen(), nullptr; });
  const Subscription batch =
      board.Get<IBoardChangeNotifierModel>().OnBoardUpdated.Subscribe(listen);
  board.Drop({0, 0}, {0, 1});
  EXPECT_THAT(heard, ElementsAre(0, 2));
}

TEST(Merge, DropsCoinsInRationsAlsoOverARestart) {
  TestBoard board;
  board.Start();
  // Merged before the quests are completed, so it must not give a coin.
  MergeTwo(board, kBolt);
  DropCoinsAlways(board);
  MergeTwo(board, kHandbag);
  MergeTwo(board, kSparkle);
  EXPECT_EQ(board.Count(kCoin), 0) << "not before they are unlocked, and not for these";

  // Three merges against a ration of two: the third gives nothing.
  for (int merge = 0; merge < 3; ++merge) MergeTwo(board, kBolt);
  EXPECT_EQ(board.Count(kCoin), 2);
  EXPECT_EQ(board.IdAt({3, 3}), kCoin);

  // 595 seconds away fall short of the 600 for a recharge. The 6.1 seconds waited below bring it
  // to 601.1, and the next merge pays again.
  TestBoard again(board.Close(TimeSpan::FromSeconds(595)));
  DropCoinsAlways(again);
  again.Start();
  MergeTwo(again, kBolt);
  EXPECT_EQ(again.Count(kCoin), 2);
  again.Wait(6.1);
  MergeTwo(again, kBolt);
  EXPECT_EQ(again.Count(kCoin), 3);
}

TEST(Merge, OnAFullBoardOnlyTheFirstRewardFindsRoom) {
  TestBoard board;
  board.Start();
  DropCoinsAlways(board);
  // Filled before the merge, so the cell that the dragged saw leaves is the only free one. The
  // coin takes it and the sparkle finds no room.
  board.Fill(kFirefly);
  MergeTwo(board, kSaw);
  EXPECT_EQ(board.IdAt({4, 2}), kCoin);
  EXPECT_EQ(board.Count(kSparkle), 0);
}

TEST(Merge, DropsCoinsAgainWhenNewSettingsHaveCutTheRation) {
  TestBoard board;
  board.Start();
  DropCoinsAlways(board);
  MergeTwo(board, kSaw);
  ASSERT_EQ(board.Count(kCoin), 1);
  // One of two stacks is used when the limit falls to one. Only a second passes, so the next coin
  // cannot come from a recharge.
  board.Settings<SoftCurrencyDropSettings>().Set(
      {.dropStacks = 1, .dropRecharge = 600, .dropRate = 1});
  board.Wait(1);
  MergeTwo(board, kSaw);
  EXPECT_EQ(board.Count(kCoin), 2);
}

TEST(Merge, LeavesOutARewardThatItsBoardLacks) {
  TestBoard board;
  BoardItemsCatalogSettings items = TestCatalog::MainBoard();
  // The event board gets the main catalogue without category 901 and without chests, so one reward
  // of the merge has no item there.
  std::erase_if(items.items, [](const BoardItemSettings& item) {
    return item.CategoryId() == 901 || item.chest;
  });
  board.AddEventBoard(20, {7, 7}, {}, items);
  board.Start();
  DropCoinsAlways(board);
  board.Get<IBoardChangeModel>().TryChangeBoard(20);

  MergeTwo(board, kSaw);
  // The lacking reward costs neither the merge nor the other reward, which takes the cell above.
  EXPECT_EQ(board.IdAt({4, 3}), kSaw + 1);
  EXPECT_EQ(board.IdAt({3, 3}), kSparkle);
  EXPECT_EQ(board.Get<SoftCurrencyDropStateManager>().Stacks(), 0);
  EXPECT_THAT(board.errors, ElementsAre(HasSubstr("cannot drop 901000")));
}

TEST(Push, MakesRoomNearbyOrSwapsButNeverMovesWhatACobwebHolds) {
  TestBoard board;
  board.Start();
  FakeBoardScreen screen(board);
  board.Put({0, 0}, kBolt);
  board.Put({4, 3}, kFirefly);
  board.Drop({0, 0}, {4, 3});
  EXPECT_EQ(board.IdAt({0, 0}), 0);
  EXPECT_EQ(board.IdAt({4, 3}), kBolt);
  EXPECT_EQ(board.IdAt({3, 3}), kFirefly);
  // The pushed item has to fly to the cell it was given, not merely appear there.
  EXPECT_EQ(screen.flights.back().destination.Get(), &board.At({3, 3}));

  board.Put({8, 6}, kCandle, kCobweb);
  // Leaves the bolt and the candle where they are and takes up the free cells, so the next drop
  // has to swap.
  board.Fill(kWrench);
  board.Drop({4, 3}, {0, 0});
  EXPECT_EQ(board.IdAt({0, 0}), kBolt);
  EXPECT_EQ(board.IdAt({4, 3}), kWrench);
  EXPECT_EQ(screen.flights.back().kind, BoardFlightKind::Swap);
  EXPECT_EQ(screen.flights.back().destination.Get(), &board.At({4, 3}));

  // The candle is behind a cobweb and the two do not merge, so nothing may change.
  board.Drop({0, 0}, {8, 6});
  EXPECT_EQ(board.IdAt({8, 6}), kCandle);
  EXPECT_THAT(board.errors, IsEmpty());
}

TEST(Push, SendsAnItemThatIsStillInTheAirToItsNewCell) {
  TestBoard board;
  board.Start();
  FakeBoardScreen screen(board);
  board.Put({0, 0}, kBolt);
  board.Put({4, 3}, kFirefly);
  // Sends the firefly on its way to a cell where the model already has it; ten frames later it is
  // still in the air.
  board.Get<BoardFlights>().Fly(BoardFlightKind::SourceGeneration, board.At({8, 0}),
                                board.At({4, 3}));
  board.Frames(10);

  board.Drop({0, 0}, {4, 3});
  // The old flight must not go on to the cell that the bolt now holds.
  EXPECT_FALSE(board.Get<BoardItemMoveInstancesManager>().IsAnyItemGoingToEntry(board.At({4, 3})));
  board.Wait(0.5);
  // The first flight is the one from before the push: it was led to the new cell and ends there.
  EXPECT_EQ(screen.flights.front().instance->MovePosition(), board.At({3, 3}).WorldPosition());
}
