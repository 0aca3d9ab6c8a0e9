/*
 * Plays obstacles on an event board by taps, from the first sweep to the emptied cell, and watches
 * the charges they cost and where their drops land.
 */
#include <gmock/gmock.h>

#include "board/event_boards/resource_manager_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "items/obstacles/obstacle_item_model.h"
#include "items/testing/test_items.h"

namespace {

constexpr int kAttic = 20;
constexpr int kBoxes = 313000, kWardrobe = 313002, kFilmRoll = 311000, kSpectacles = 314000;

class Obstacles : public testing::Test, public TestItems {
 protected:
  Obstacles() {
    AddEventBoard(kAttic, {7, 7}, {}, TestCatalog::Attic());
    // The resource works on this very member, so the tests can read and set its charges directly.
    Get<ResourceManagerModel>().CreateInterface(kAttic, dusters);
    Start();
    Get<IBoardChangeModel>().TryChangeBoard(kAttic);
  }
  ResourceData dusters = {5};
};

TEST_F(Obstacles, AWardrobeFallsAfterThreePaidSweeps) {
  auto& wardrobe = *Put({5, 5}, kWardrobe).Part<ObstacleItemModel>();
  Put({6, 5}, kBoxes, kHidden);
  Pointer().Tap({5, 5});
  Pointer().Tap({5, 5});
  // One stage is still left, so this must do nothing.
  wardrobe.TryBreak();
  EXPECT_EQ(IdAt({5, 5}), kWardrobe);

  Pointer().Tap({5, 5});
  // The fourth tap finds no stage left and is free: 5 - 3 = 2 dusters.
  Pointer().Tap({5, 5});
  EXPECT_EQ(dusters.charges, 2);
  EXPECT_EQ(IdAt({0, 0}), kSpectacles);
  EXPECT_EQ(Count(kSpectacles), 2);
  EXPECT_EQ(Count(311001), 1);

  wardrobe.TryBreak();
  EXPECT_EQ(IdAt({5, 5}), 0);
  EXPECT_FALSE(At({6, 5}).Item()->IsHidden());
  EXPECT_THAT(errors, testing::IsEmpty());
}

TEST_F(Obstacles, StandWithoutADusterAndLoseNothingOnAFullBoard) {
  Put({5, 5}, kBoxes);
  // With no cell free, the drop must go to the reward box.
  Fill(kSpectacles);
  dusters.charges = 0;
  Pointer().Tap({5, 5});
  EXPECT_EQ(PartAt<ObstacleItemModel>({5, 5}).CurrentStageIndex(), 0);

  dusters.charges = 1;
  Pointer().Tap({5, 5});
  EXPECT_THAT(Get<RewardInventoryModel>().Items(), testing::ElementsAre(kFilmRoll));
}

}  // namespace
