/*
 * Plays merges, taps, drags, ads and passing time against the bubble classes and checks cells,
 * gems and counts. Pass counts in minutes, and the bubbles here last one minute, so the times in
 * the cases are chosen to fall just short of that or beyond it.
 */
#include <gmock/gmock.h>

#include "board/cells/empty_entry_finder.h"
#include "items/bubbles/bubble_item_manager_model.h"
#include "items/bubbles/bubble_spawner.h"
#include "items/testing/test_items.h"
#include "toolkit/testing/scripted_random.h"

namespace {

class Bubbles : public testing::Test, public TestItems, public Items {
 protected:
  Bubbles() { Start(); }
  int Floating() { return Get<BubbleStateManager>().ActiveBubbleCount(); }
  void MergeAHammer() {
    Put({4, 3}, kWrench);
    Put({4, 4}, kWrench);
    Drop({4, 3}, {4, 4});
  }
  IBubbleItemManagerModel& bubbles = Get<IBubbleItemManagerModel>();
};

TEST_F(Bubbles, ComeOnceUnlockedOneAtATimeAndThreeInHalfAnHour) {
  Change<BubbleSettings>([](auto& settings) {
    // At 1 each draw gives a copy, which takes chance out of the test.
    for (BubbleItemSettings& item : settings.items) item.duplicateChance = 1;
  });
  MergeAHammer();
  EXPECT_EQ(Floating(), 0);

  purse.quests.CompleteUpTo(7);
  // The second merge of a round adds no bubble while one floats. Passing 1.1 outlasts that bubble;
  // after three rounds the stacks are used up, so the fourth gives none.
  for (const int expected : {1, 1, 1, 0}) {
    MergeAHammer();
    MergeAHammer();
    EXPECT_EQ(Floating(), expected);
    Pass(1.1);
  }
  Pass(30);
  MergeAHammer();
  const auto floating = PartsOn<BubbleItemModel>(Get<BoardGrid>());
  ASSERT_EQ(floating.size(), 1u);
  EXPECT_EQ(floating[0]->Item().Id(), kHammer);
  EXPECT_EQ(floating[0]->Cost().Value(), 4);
}

TEST_F(Bubbles, CopyMoreOftenWhatHelpsAnOrderAndElseMayHoldTea) {
  purse.quests.CompleteUpTo(7);
  Change<BubbleSettings>([](auto& settings) {
    // The cases share one state manager, so its stacks must not run out.
    settings.general.bubbleStacks = 99;
    for (BubbleItemSettings& item : settings.items) item.randomItemChance = 0.25f;
  });
  // A draw of 0.05 is a copy outright, 0.1 only when an order lacks the hammer or the next id, and
  // 0.13 not even then. A second draw of 1 misses the random item's 0.25, and one of 0.25 just
  // meets it. An expected 0 is an empty cell.
  const struct {
    double first, second;
    int missing, expected;
  } cases[] = {{0.05, 1, 0, kHammer},          {0.1, 1, 0, 0},        {0.1, 1, kHammer, kHammer},
               {0.1, 1, kHammer + 1, kHammer}, {0.13, 1, kHammer, 0}, {0.5, 0.25, 0, kTea}};
  Put({4, 4}, kHammer);
  for (const auto& each : cases) {
    ScriptedRandom draws{each.first, each.second};
    orders.missing = {each.missing};
    BubbleSpawner spawner(Get<BubbleStateManager>(), Settings<BubbleSettings>(),
                          Get<EmptyEntryFinder>(), Get<BoardItemGenerator>(), orders, draws,
                          purse.clock, purse.analytics);
    spawner.TryCreateBubble(At({4, 4}));
    EXPECT_EQ(IdAt({3, 4}), each.expected) << each.first << " " << each.missing;
    // Frees the cell and the single place for the next case.
    At({3, 4}).ClearItem();
  }
}

TEST_F(Bubbles, WithoutAPriceCostNothing) {
  BoardItemModel& hammer = PutBubble({0, 0}, kHammer);
  hammer.PersistentData().bubbleItemData->cost = {};
  // A missing cost counts as the default price, which takes no gems.
  EXPECT_TRUE(bubbles.PurchaseByCurrency(hammer));
  EXPECT_TRUE(hammer.IsFree());
  EXPECT_EQ(Gems(), 50);
}

TEST_F(Bubbles, AreBoughtOnceAndKeepTheirItem) {
  BoardItemModel& hammer = PutBubble({0, 0}, kHammer);
  EXPECT_TRUE(bubbles.PurchaseByCurrency(hammer));
  // It is no longer a bubble, so the 4 gems are paid once: 50 less 4 is 46.
  EXPECT_FALSE(bubbles.PurchaseByCurrency(hammer));
  EXPECT_EQ(Gems(), 46);
  Pointer().Tap({8, 0});
  Pass(5);
  EXPECT_EQ(IdAt({0, 0}), kHammer);
  EXPECT_TRUE(hammer.IsFree());
}

TEST_F(Bubbles, WaitWhileTheyAreSelectedAlsoWhenTheyAreMoved) {
  PutBubble({0, 0}, kHammer);
  Put({8, 0}, kBolt);
  Pointer().Tap({0, 0});
  Pass(2);
  // Its minute is long over; moving it neither bursts it nor gives it new time.
  Pointer().Drag({0, 0}, {0, 3});
  Wait(1);
  EXPECT_EQ(IdAt({0, 3}), kHammer);
  Pointer().Tap({8, 0});
  EXPECT_EQ(IdAt({0, 3}), kCoin);
}

TEST_F(Bubbles, StandStillWhileTheShopIsOpenButNotWhileTheGameIsClosed) {
  PutBubble({0, 0}, kHammer);
  Pass(0.5);
  purse.shop.SetAsOpen();
  Pass(10);
  // Half a minute is left, and the open shop takes none of it. A closed game does: 25 seconds
  // leave 5, and 35 are too many.
  for (const double seconds : {25, 35}) {
    TestItems later(Close(TimeSpan::FromSeconds(seconds)));
    later.Start();
    EXPECT_EQ(later.IdAt({0, 0}), seconds < 30 ? kHammer : kCoin);
  }
  purse.shop.SetAsClosed();
  // 0.45 of a minute leaves 3 seconds; the 0.1 after it is 6 seconds and ends it.
  Pass(0.45);
  EXPECT_EQ(IdAt({0, 0}), kHammer);
  Pass(0.1);
  EXPECT_EQ(IdAt({0, 0}), kCoin);
}

TEST_F(Bubbles, AnAdOpensTheOneItWasWatchedForWhereverItIsAndNoOther) {
  bubbles.PurchaseByAds(PutBubble({0, 0}, kTea, DynamicCostType::Ad));
  Drop({0, 0}, {5, 5});
  purse.ads.Watch();
  EXPECT_TRUE(At({5, 5}).Item()->IsFree());

  BoardItemModel& burst = PutBubble({0, 0}, kTea, DynamicCostType::Ad);
  EXPECT_THROW((void)bubbles.PurchaseByCurrency(burst), InvalidOperationError);
  bubbles.PurchaseByAds(burst);
  bubbles.ForceExpireBubble(burst);
  EXPECT_EQ(IdAt({0, 0}), kCoin);
  // The same cell but another id, so the ad watched for the burst bubble must not open it.
  PutBubble({0, 0}, kHammer);
  purse.ads.Watch();
  EXPECT_TRUE(At({0, 0}).Item()->IsBubble());
}

TEST_F(Bubbles, LendNothingThatHasNotBeenPaidFor) {
  for (const int id : {kCoin, kHandbag, kPresent, kToolbox}) {
    PutBubble({0, 0}, id);
    Use({0, 0});
    // 0 counts the empty cells: using the one bubble on the board must put out nothing.
    EXPECT_EQ(Count(0), 62) << id;
  }
  PutBubble({0, 0}, kScissors);
  Put({4, 4}, kHammer);
  Drop({0, 0}, {4, 4});
  EXPECT_EQ(Count(kHammer), 1);

  PutBubble({8, 0}, kPaperBags);
  Put({8, 6}, kTorch);
  Drop({8, 6}, {8, 0});
  EXPECT_EQ(Count(kTorch), 1);
}

}  // namespace
