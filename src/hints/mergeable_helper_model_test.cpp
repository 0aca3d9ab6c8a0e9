/*
 * Runs the merge hint on a test board and checks which pairs it shows, in what order and after how
 * long. The fixture subscribes to OnHelperAnimationStart and notes the item id of a hinted pair,
 * so the tests place pairs, let time pass and compare the list. The last test turns to
 * HelperConditionTracker and follows four hint windows while quests are completed.
 */
#include "hints/mergeable_helper_model.h"

#include <gmock/gmock.h>

#include "board/testing/board_item_ids.h"
#include "board/testing/test_board.h"
#include "orders/testing/no_orders.h"

using namespace BoardItemIds;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {
struct MergeHint : testing::Test {
  MergeHint() {
    // The two intervals, one second for useful pairs and three for occasional ones, are what the
    // waiting times in the tests are built on.
    board.AddBuiltInSettings<HelperIndicatorSettings>("helper-unlock-settings");
    board.AddSettings(
        MergeHelperSettings{.frequentMergeHelperInterval = 1, .occasionalMergeHelperInterval = 3});
    board.map.Add<NoOrders>().As<IOrderManagerModel>();
    board.map.Add<HelperConditionTracker>();
    board.map.Add<MergeSuggestions>();
    board.map.Add<MergeableHelperModel>();
    board.Start();
    animations_ = Model().OnHelperAnimationStart.Subscribe(
        [this](const MergeablePair& pair) { hinted.push_back(pair.origin->Item()->Id()); });
  }

  MergeableHelperModel& Model() { return board.Get<MergeableHelperModel>(); }
  // The lock goes on the second item alone, which is enough for the pair to count as locked.
  void PutPair(int row, int id, LockedItemData lock = LockedItemData::New()) {
    board.Put({row, 0}, id);
    board.Put({row, 1}, id, lock);
  }

  TestBoard board;
  std::vector<int> hinted;

 private:
  Subscription animations_;
};
}  // namespace

TEST_F(MergeHint, GoesRoundTheUsefulMergesTheMostUsefulFirst) {
  board.orders.missing = {kHammer};
  PutPair(0, kBolt);  // only on the way to the order
  PutPair(1, kCoin);
  PutPair(2, kBucket);
  PutPair(3, kToolbox);
  PutPair(4, kScrewdriver, kCobweb);
  PutPair(5, kWrench);
  PutPair(6, kFirefly);           // of no use
  PutPair(7, kCandle, kCobweb);   // of no use
  PutPair(8, kSparkle, kHidden);  // of no use

  // This query also takes the first pair, so the timed round below begins with the second.
  EXPECT_EQ(Model().ActivePair().origin->Item()->Id(), kWrench);
  Model().StartHelperAnimationRoutine();
  board.Wait(5.2);
  // One hint a second makes five in 5.2 seconds: pairs 1 to 4 of the ranking, then index 5 % 5 =
  // 0, the wrenches again. The bolts stay out while useful pairs exist.
  EXPECT_THAT(std::exchange(hinted, {}),
              ElementsAre(kScrewdriver, kToolbox, kBucket, kCoin, kWrench));
  // Five useful pairs and the bolts, which are listed though they are not animated.
  EXPECT_EQ(Model().AvailableMerges().size(), 6u);

  Model().SetMergeCycling(false);
  board.Wait(2);
  // The routine is in the middle of a wait here. It wakes once more, finds the feature off and
  // ends without a third wrench.
  Model().SetFeatureEnabled(false);
  board.Wait(2);
  EXPECT_THAT(hinted, ElementsAre(kWrench, kWrench));
}

TEST_F(MergeHint, ComesSeldomForWhatOnlyLeadsToAnOrderAndNotAtAllWithoutOne) {
  PutPair(0, kBolt);
  EXPECT_FALSE(Model().Evaluate());

  board.orders.missing = {kHammer};
  // Evaluate has already stored an empty result, and setting the field tells the model nothing;
  // the event makes it search again.
  board.orders.OnOrdersUpdated.Raise();
  Model().StartHelperAnimationRoutine();
  // The occasional interval is three seconds: nothing at 2.9, the hint by 3.1.
  board.Wait(2.9);
  EXPECT_THAT(hinted, IsEmpty());
  board.Wait(0.2);
  EXPECT_THAT(hinted, ElementsAre(kBolt));
}

TEST_F(MergeHint, KeepsToTheForcedPairUntilItIsMergedOrTornApart) {
  PutPair(0, kToolbox);
  // The first drop lands on the partner and merges the pair, the second lands in a cell away from
  // it and parts it.
  for (const Vec2Int dropOn : {Vec2Int{1, 1}, {5, 5}}) {
    PutPair(1, kFirefly);
    Model().SetPriorityPair({board.At({1, 1}), board.At({1, 0})});
    // A change outside the pair makes the model search again but must leave the forced pair in
    // place, although fireflies are not worth a hint by themselves.
    board.Put({8, 6}, kBolt);
    Model().RaiseNewHelperAnimation();
    board.Drop({1, 0}, dropOn);
    Model().RaiseNewHelperAnimation();
    EXPECT_THAT(std::exchange(hinted, {}), ElementsAre(kFirefly, kToolbox));
  }
}

TEST_F(MergeHint, EndsWithItsStretchOfTheGameWhichForThreeHintsMustBeGiven) {
  const auto settings = FromJson<HelperIndicatorSettings>(R"({
      "chestTap": {"trackerType": 1, "enable": 1}, "tempSourceTap": {"trackerType": 1, "enable": 1},
      "itemReward": {"trackerType": 1, "enable": 1, "disable": 2},
      "boardButton": {"trackerType": 3, "enable": 2, "disable": 1}})");
  const auto enabled = [&, &conditions = board.Get<HelperConditionTracker>()] {
    return std::vector{conditions.IsHelperEnabled(settings.chestTap),
                       conditions.IsHelperEnabled(settings.temporarySourceTap),
                       conditions.IsHelperEnabled(settings.itemReward),
                       conditions.IsHelperEnabled(settings.boardButton)};
  };
  EXPECT_THAT(enabled(), ElementsAre(false, false, false, false));
  board.purse.quests.CompleteUpTo(1);
  // The first two windows have the same numbers and no end, yet only chestTap comes on:
  // temporarySourceTap needs an end to be enabled at all.
  EXPECT_THAT(enabled(), ElementsAre(true, false, true, false));
  board.purse.quests.CompleteUpTo(2);
  // The end of itemReward is quest 2, which closes it at the moment boardButton opens.
  EXPECT_THAT(enabled(), ElementsAre(true, false, false, true));

  const auto& conditions = board.Get<HelperConditionTracker>();
  EXPECT_TRUE(conditions.IsTrackerCompleted(settings.itemReward));
  EXPECT_FALSE(conditions.IsTrackerCompleted(settings.chestTap)) << "it has no end";
  EXPECT_FALSE(conditions.IsTrackerCompleted(settings.boardButton)) << "nor has a single quest";
}
