/*
 * Checks both ways of freeing a cobwebbed item on a test board: for gems, including when the offer
 * begins and that it is charged once, and for an ad whose end comes after the board has changed.
 */
#include <gmock/gmock.h>

#include "board/discovery/item_discovery_tracker.h"
#include "items/cobwebs/cobweb_unlock_model.h"
#include "items/testing/test_items.h"

namespace {

class Cobwebs : public testing::Test, public TestItems, public Items {
 protected:
  Cobwebs() { Start(); }
  ICobwebUnlockModel& cobwebs = Get<ICobwebUnlockModel>();
};

TEST_F(Cobwebs, AreSoldFromTheEighthQuestOnAndPaidOnce) {
  BoardItemModel& hammer = Put({0, 0}, kHammer, kCobweb);
  const BoardItemModel& neighbour = Put({0, 1}, kBolt, kHidden);
  EXPECT_EQ(cobwebs.GetUnlockCostType(hammer), CobwebCostType::None);
  purse.quests.CompleteUpTo(8);
  EXPECT_EQ(cobwebs.GetUnlockCostType(hammer), CobwebCostType::Currency);
  // The bolt has no entry in the settings, so the open feature changes nothing for it.
  EXPECT_EQ(cobwebs.GetUnlockCostType(neighbour), CobwebCostType::None);
  EXPECT_THROW(cobwebs.UnlockByAd(hammer), InvalidOperationError);

  const CurrencyInfo price = cobwebs.GetUnlockCost(hammer);
  EXPECT_TRUE(cobwebs.UnlockByCurrency(hammer, price));
  // The same price again, but the hammer is no longer locked: 50 gems less a single payment of 8
  // leave 42.
  EXPECT_FALSE(cobwebs.UnlockByCurrency(hammer, price));
  EXPECT_EQ(Gems(), 42);
  EXPECT_TRUE(hammer.IsFree());
  EXPECT_FALSE(neighbour.IsHidden());
  EXPECT_TRUE(Get<IItemDiscoveryTracker>().HasItemBeenUnlocked(kHammer));
}

TEST_F(Cobwebs, AnAdFreesItsOwnCellWhateverIsSelectedByThen) {
  Change<CobwebUnlockCatalogSettings>(
      [](auto& prices) { prices.items[0].cobwebCostType = CobwebCostType::Ad; });
  Put({0, 1}, kBolt, kHidden);
  Put({8, 0}, kBolt);
  cobwebs.UnlockByAd(Put({0, 0}, kHammer, kCobweb));
  // Selects another cell while the ad is pending; the reward must still go to the hammer it was
  // asked for.
  Pointer().Tap({8, 0});
  purse.ads.Watch();
  EXPECT_TRUE(At({0, 0}).Item()->IsFree());
  EXPECT_FALSE(At({0, 1}).Item()->IsHidden());

  cobwebs.UnlockByAd(Put({5, 5}, kHammer, kCobweb));
  // The merge takes away the second cobweb before its ad ends, so the report counted below is the
  // one from the first ad.
  Drop({0, 0}, {5, 5});
  purse.ads.Watch();
  EXPECT_EQ(purse.analytics.Count("cobweb_item_unlock"), 1);
}

}  // namespace
