/*
 * Checks the drop rate, the pay for collected items and the worth of leftovers on a test board.
 * Begin builds the event from JSON and starts it together with the board in the order that the
 * participation needs. The tests then place and use items, and read the result from the event's
 * points.
 */
#include <gmock/gmock.h>

#include "base/json.h"
#include "board/reward_box/reward_inventory_model.h"
#include "items/generators/source_item_drop_injector.h"
#include "items/removal/item_remover_manager.h"
#include "items/storage/storage_inventory_model.h"
#include "items/testing/test_items.h"
#include "liveops/testing/test_participation.h"

namespace {

// Levels 1 to 3 of one family. The ids must follow one another, because Drops counts them up from
// the first.
constexpr int kLeaf = 301000, kKite = 301001, kParachute = 301002;

// Points grow faster than the merging costs: two leaves pay 2, the kite made of them pays 3. The
// doubled braces come out of fmt as single ones.
std::string Drops(double rate) {
  const auto item = [](int level, int points) {
    return fmt::format(
        R"({{"id": {}, "itemType": 13, "level": {}, "liveOpsCollectible": {{"pointsAmount": {}}}}})",
        kLeaf + level - 1, level, points);
  };
  return fmt::format(R"({{"type": "InjectedDrops", "dropRate": {}, "itemId": {},
                          "validSourceTypes": [0], "collectibleSettings": [{}, {}, {}]}})",
                     rate, kLeaf, item(1, 1), item(2, 3), item(3, 7));
}

struct InjectedDrops : testing::Test {
  // The default rate of 0 keeps chance drops away from tests that place the items themselves.
  void Begin(double rate = 0) {
    board.map.Add<ItemRemoverManager>().As<IItemRemoverManager>();
    event = std::make_unique<TestParticipation>(board.map, Drops(rate));
    // Setup comes before the board starts, so that the board knows the event's items when it
    // loads.
    event->participation->Setup();
    board.Start();
    event->participation->Start();
  }
  int Points() { return event->points.Current(); }

  TestItems board;
  std::unique_ptr<TestParticipation> event;
};

}  // namespace

TEST_F(InjectedDrops, LeavesFallOutOfGeneratorsAndArePaidByTheirLevel) {
  Begin(1);
  const auto& drops = board.Get<SourceItemDropInjector>();
  EXPECT_THAT(drops.GetInjectedItems(BoardItemType::Source), testing::ElementsAre(kLeaf));
  // Even at a rate of 1 this type gets nothing, as it isn't among the valid sources.
  EXPECT_THAT(drops.GetInjectedItems(BoardItemType::AutoSource), testing::IsEmpty());

  board.Put({0, 0}, Items::kToolbox);
  board.Use({0, 0});
  EXPECT_EQ(board.Count(kLeaf), 1);

  board.Put({5, 0}, kParachute);
  board.Use({5, 0});
  EXPECT_EQ(Points(), 7);
  // A coin is collected too, but belongs to another family, so the points must stay at 7.
  board.Put({5, 0}, Items::kCoin);
  board.Use({5, 0});
  EXPECT_EQ(Points(), 7);

  event->participation->Stop();
  EXPECT_THAT(drops.GetInjectedItems(BoardItemType::Source), testing::IsEmpty());
  EXPECT_THAT(board.errors, testing::IsEmpty());
}

TEST_F(InjectedDrops, ARateOfNoneDropsNothing) {
  Begin(0);
  for (int tap = 0; tap < 50; ++tap) {
    EXPECT_THAT(board.Get<SourceItemDropInjector>().GetInjectedItems(BoardItemType::Source),
                testing::IsEmpty());
  }
}

// Three leaves are a kite and a leaf, wherever they lie and whichever board is shown.
TEST_F(InjectedDrops, WhatIsLeftAtTheEndCountsAsIfItHadBeenMerged) {
  board.AddEventBoard(20, {2, 2});
  Begin();
  board.Put({0, 0}, kLeaf);
  board.Put({0, 1}, kLeaf, kCobweb);
  board.Put({0, 2}, Items::kBolt);
  // Items off the board count as well: one leaf waits among the rewards, and a kite lies in the
  // storage.
  board.Get<RewardInventoryModel>().Add(kLeaf, true, RewardSource::InjectedDrop);
  board.Get<IStorageInventoryModel>().AddItem(PersistentBoardItemData::New(kKite));
  // With another board shown, nothing is collected in view, and the remover has to find
  // everything.
  board.Get<IBoardChangeModel>().TryChangeBoard(20);

  event->participation->CleanUp();
  // Three leaves and a kite are worth five leaves. Four of them make a parachute for 7 points, and
  // the last pays 1.
  EXPECT_EQ(Points(), 7 + 1);  // 2 + 3 leaves
  event->participation->CleanUp();
  EXPECT_EQ(Points(), 8);

  board.Get<IBoardChangeModel>().TryChangeBoard(0);
  EXPECT_EQ(board.Count(kLeaf), 0);
  // Only the event's family is removed, so the bolt stays where it was.
  EXPECT_EQ(board.IdAt({0, 2}), Items::kBolt);
  EXPECT_FALSE(board.Get<RewardInventoryModel>().HasItems());
  EXPECT_THAT(board.Get<IStorageInventoryModel>().Items(), testing::IsEmpty());
  EXPECT_FALSE(board.Get<IBoardItemSettingsProvider>().Find(kLeaf));
  EXPECT_THAT(board.errors, testing::IsEmpty());
}
