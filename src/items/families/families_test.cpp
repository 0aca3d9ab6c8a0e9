/*
 * Sets up small boards and checks the family figures against hand-worked numbers: credit, debt,
 * tap and time costs, the items for orders and the worth of collectibles. Cases put items down,
 * change orders, storage or the catalog and ask again, which also shows that the counts follow a
 * change. An item's id divided by 1000 is its family.
 */
#include <gmock/gmock.h>

#include "board/input/confirmations.h"
#include "board/reward_box/reward_inventory_model.h"
#include "items/families/family_info.h"
#include "items/storage/storage_interaction_handler.h"
#include "items/testing/test_items.h"

namespace {

class Families : public testing::Test, public TestItems, public Items {
 protected:
  Families() { Start(); }
  const IDropItemFamilyInfoModel& FamilyOf(int itemId) {
    return *families.GetFamilyInfoModel(itemId / 1000);
  }
  float Taps(int itemId) { return FamilyOf(itemId).GetItemExpectedTapCost(itemId); }
  float Time(int itemId) { return FamilyOf(itemId).GetItemExpectedTimeCost(itemId); }

  // Fetched before Start runs, as member initializers come before the constructor's body.
  IBoardItemFamilyInfoManager& families = Get<IBoardItemFamilyInfoManager>();
};

TEST_F(Families, AHammerCostsWhatTheGeneratorsOnHandMakeOfIt) {
  Put({0, 0}, kToolbox, kCobweb);
  EXPECT_FALSE(FamilyOf(kHammer).IsItemAvailable());

  Put({0, 0}, kToolbox);
  // A Hammer is worth 8 and the Toolbox brings about 0.74 a tap: 8 / 0.74 = 10.8.
  EXPECT_NEAR(Taps(kHammer), 10.8, 0.05);
  EXPECT_NEAR(Time(kHammer), 10.81 * 24, 1);
  EXPECT_NEAR(Taps(kTorch), 17.4, 0.05);

  // Takes the Toolbox's cell, so the 4.5 taps are the Beaver's alone, now from storage.
  Put({0, 0}, kBeaver);
  EXPECT_TRUE(Get<IStorageInteractionHandler>().MoveItemFromBoardToStorage(At({0, 0})));
  EXPECT_NEAR(Taps(kHammer), 4.5, 0.05);
}

TEST_F(Families, AGeneratorThatNeverRechargesDoesNotCount) {
  Put({0, 0}, kToolbox);
  Put({0, 1}, kBeaver);
  // Zero and negative cooldowns both have to drop the Toolbox from the average, leaving the
  // Beaver's 4.5.
  for (const float cooldown : {0.f, -1.f}) {
    TestItems later(Close());
    BoardItemsCatalogSettings catalog = TestCatalog::MainBoard();
    for (BoardItemSettings& item : catalog.items) {
      if (item.id == kToolbox) item.manualSource->rechargeCooldown = cooldown;
    }
    later.purse.catalog.settings.Set(MakeCatalog(catalog));
    later.Start();
    const auto* tools = later.Get<IBoardItemFamilyInfoManager>().GetFamilyInfoModel(kHammer / 1000);
    EXPECT_NEAR(tools->GetItemExpectedTapCost(kHammer), 4.5, 0.05) << cooldown;
  }
}

TEST_F(Families, CountWhatHeHoldsOrCanFreeAndFollowEveryChange) {
  Put({0, 0}, kBolt, kCobweb);
  Put({0, 1}, kScrewdriver, kHidden);
  PutBubble({0, 2}, kHammer);
  Put({8, 0}, kPaperBags);
  Put({8, 1}, kWrench);
  Drop({8, 1}, {8, 0});
  Put({4, 4}, kScrewdriver);
  // The Bolt in its cobweb, the Wrench in the bag and the free Screwdriver; the hidden one and the
  // bubble are left out.
  EXPECT_EQ(FamilyOf(kBolt).TotalItemCredit(), 1 + 4 + 2);
  // Only levels up to the Screwdriver count, so 1 + 2 without the Wrench's 4.
  EXPECT_EQ(FamilyOf(kBolt).GetItemUsableExcess(kScrewdriver), 3);
  EXPECT_EQ(FamilyOf(kBolt).GetUsableBoardSpaceUseCount(kScrewdriver), 2);

  Put({4, 5}, kMirror);
  Drop({4, 5}, {4, 4});
  Get<MirrorConfirmationModel>().ConfirmMirrorPopup();
  EXPECT_EQ(FamilyOf(kBolt).TotalItemCredit(), 1 + 4 + 4);
}

TEST_F(Families, OweWhatOrdersAskForAndNeverLessThanNothing) {
  Put({0, 0}, kToolbox);
  Put({0, 1}, kWrench);
  orders.OnOrderActivated.Raise({kHammer, kHammer});
  EXPECT_EQ(FamilyOf(kBolt).TotalItemDebt(), 16);
  EXPECT_EQ(FamilyOf(kBolt).ItemExcess(), 0);
  // The 12 that are missing take 16.2 taps, which bring 7.5 of the Torch's 8 along.
  EXPECT_NEAR(Taps(kTorch), 1.17, 0.02);

  Get<IBoardChangeModel>().TryChangeBoard(0);
  orders.OnOrderActivated.Raise({kWrench});
  // This order came before the board changed and is no longer owed, so taking it back must not
  // touch the Wrench's 4.
  orders.OnOrderDeactivated.Raise({kHammer, kHammer});
  EXPECT_EQ(FamilyOf(kBolt).TotalItemDebt(), 4);
}

TEST_F(Families, EggsCostOnlyTimeAndFishCostTheirRodsToo) {
  Put({0, 0}, kHen);  // lays three
  EXPECT_EQ(Taps(kEgg + 2), 0);
  EXPECT_NEAR(Time(kEgg + 2), 600, 1);

  constexpr int kSquid = 116003;  // 6.4 taps of a rod, which is 4 worms at 1.2 a tap
  Put({8, 0}, kBoat);
  EXPECT_NEAR(Taps(kSquid), 6.4 + 4 / 1.2, 0.01);
  Put({8, 1}, kHook);
  // The hook is worth 2 of the rod's 4 worms, and a tap on the boat takes 150 seconds.
  EXPECT_NEAR(Time(kSquid), 2 / 1.2 * 150, 0.1);
  Put({8, 2}, kRod);
  EXPECT_NEAR(Taps(kSquid), 6.4, 0.01);
}

TEST_F(Families, OrdersMayAskForTheDropsOfOrdinaryGenerators) {
  const std::vector<int> ids = families.GetAvailableItemsForOrders();
  EXPECT_EQ(ids.size(), 8 * 8 + 5 + 6u);
  // 102 is a secondary family, so it comes after all the primary ones and 104 follows the first
  // eight items.
  EXPECT_EQ(ids[8], 104000);  // first products first
  EXPECT_EQ(FamilyOf(kBolt).SecondaryDropFamilyId(), 102);
  EXPECT_EQ(FamilyOf(kTorch).PrimaryDropFamilyId(), 101);
  EXPECT_THAT(errors, testing::IsEmpty());
}

TEST_F(Families, CollectiblesAreWorthTheirRewardsInTheRewardBoxToo) {
  Put({0, 0}, kCoin);
  EXPECT_EQ(families.GetAccumulatedValue(901), 3);
  Get<RewardInventoryModel>().Add(901002, true, RewardSource::Quests);
  // The 3 of the Coin and 20 from the box.
  EXPECT_EQ(families.GetAccumulatedValue(901), 23);
}

}  // namespace
