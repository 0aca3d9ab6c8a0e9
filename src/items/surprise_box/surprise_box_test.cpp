/*
 * Tests presents in the whole game: what they offer, what a choice gives and when it is refused.
 * One test draws from the built-in settings and restarts from a save; the other sets its own
 * groups and then takes an item out of the catalog.
 */
#include <gmock/gmock.h>

#include <set>

#include "items/surprise_box/surprise_box_manager_model.h"
#include "items/surprise_box/surprise_box_settings.h"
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
  // Nothing has been chosen since the restart, so the present stays.
  EXPECT_FALSE(present.UseSurpriseBox());

  present.Choose(1);
  EXPECT_TRUE(present.UseSurpriseBox());
  // A new present in the same cell is not the one that was opened, so the old choice does not use
  // it up.
  later.Put({0, 0}, Items::kPresent);
  EXPECT_FALSE(present.UseSurpriseBox());
  EXPECT_EQ(later.purse.Coins().Current(), 60);
  EXPECT_EQ(later.Energy(), 100);
}

TEST(Presents, AreNotUsedUpByAThingThatTheCatalogHasLost) {
  TestItems game;
  const GenericRewardSettings bolt =
      GenericRewardSettings::CreateItemRewardSettings(Items::kBolt, 1);
  const GenericRewardSettings coins = {.currencyReward = {{CurrencyType::Soft, 60}}};
  game.Settings<SurpriseBoxSettings>().Set({{{Items::kPresent, {{1, {bolt, coins}}}}}});
  game.Start();
  game.Put({0, 0}, Items::kPresent);
  game.Use({0, 0});
  auto& present = game.Get<SurpriseBoxManagerModel>();
  EXPECT_EQ(present.Rewards(), std::vector({bolt, coins}));
  // The first present keeps the offer it drew when made; this changes what the second one draws.
  game.Settings<SurpriseBoxSettings>().Set({{{Items::kPresent, {{1, {bolt}}}}}});
  game.Put({0, 1}, Items::kPresent);

  ItemCatalog fewer = *game.purse.catalog.settings.Value();
  fewer.Remove(Items::kBolt);
  game.purse.catalog.settings.Set(fewer);
  present.Choose(0);
  // The open offer still lists the bolt, but the catalog is asked again before the present is
  // removed.
  EXPECT_FALSE(present.UseSurpriseBox());
  game.Use({0, 0});
  EXPECT_EQ(present.Rewards(), std::vector({coins}));

  std::vector<ToastNotificationType> refusals;
  const Subscription heard = present.OnInvalidInputTriggered.Subscribe(
      [&](ToastNotificationType type) { refusals.push_back(type); });
  game.Use({0, 1});
  EXPECT_THAT(refusals, testing::ElementsAre(ToastNotificationType::NothingWaits));
  EXPECT_EQ(game.Count(Items::kPresent), 2);
}
