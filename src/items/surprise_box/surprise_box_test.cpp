#include <gmock/gmock.h>

#include <set>

#include "items/surprise_box/surprise_box_manager_model.h"
#include "items/testing/test_items.h"

TEST(Presents, OfferTheSameAfterARestartAndGiveOneThingOnce) {
  TestItems game;
  game.Start();
  std::set<std::string> offers;
  for (int i = 0; i < 20; ++i) {
    game.Put({0, 0}, Items::kPresent);
    game.Use({0, 0});
    offers.insert(ToJson(game.Get<SurpriseBoxManagerModel>().Rewards()));
  }
  EXPECT_EQ(offers.size(), 3u);

  TestItems later(game.Close());
  later.Start();
  auto& present = later.Get<SurpriseBoxManagerModel>();
  later.Use({0, 0});
  EXPECT_EQ(present.Rewards(), game.Get<SurpriseBoxManagerModel>().Rewards());
  EXPECT_FALSE(present.UseSurpriseBox());

  present.Choose(1);
  EXPECT_TRUE(present.UseSurpriseBox());
  later.Put({0, 0}, Items::kPresent);
  EXPECT_FALSE(present.UseSurpriseBox());
  EXPECT_EQ(later.purse.Coins().Current(), 60);
  EXPECT_EQ(later.Energy(), 100);
}
