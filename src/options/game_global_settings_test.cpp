/*
 * Pins the order hash to exact values and checks that an item id is built from a family and a
 * level and splits back into them.
 */
#include "options/game_global_settings.h"

#include <gmock/gmock.h>

#include <vector>

TEST(GameGlobalSettings, OrdersKeepTheirIds) {
  const auto hash = [](std::vector<int> items) {
    return GameGlobalSettings::Orders::GenerateOrderHash(items);
  };
  EXPECT_EQ(hash({101004, 102001}), 1997947238);
  EXPECT_EQ(hash({}), 371857150);
  // The same ids in another order give another hash.
  EXPECT_NE(hash({102001, 101004}), 1997947238);
}

TEST(GameGlobalSettings, ItemIdsHoldFamilyAndLevel) {
  using Items = GameGlobalSettings::ItemSettings;
  // Family 101 and then 004, one less than the level.
  EXPECT_EQ(Items::GetItemId(101, 5), 101004);
  EXPECT_EQ(Items::GetItemFamily(101004), 101);
  EXPECT_EQ(Items::GetItemLevel(101004), 5);
  EXPECT_EQ(Items::GetItemValue(101004), 16);
}
