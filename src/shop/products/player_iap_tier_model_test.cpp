/*
 * Plays through the tiers second by second in a simulated game, with purchases confirmed through
 * the store's listener. The fixture initializes the count before the tiers, so that the event
 * raised by the count at its start is not taken for a purchase.
 */
#include "shop/products/player_iap_tier_model.h"

#include <gtest/gtest.h>

#include "shop/testing/buying_game.h"

namespace {

class PurchaseTiers : public testing::Test {
 protected:
  PurchaseTiers() {
    purchases.Initialize();
    tiers.Initialize();
  }

  void Play(int seconds) {
    while (seconds-- > 0) game.purse.Pass(TimeSpan::FromSeconds(1));
  }
  void Buy() { game.listener.ConfirmPendingPurchase({BuyingGame::kPocketful, "1"}); }

  // Stands before the game, which needs its path when it is built.
  const TemporaryFolder folder;
  BuyingGame game{folder.Path()};
  PlayerIAPTierData data;
  // Tier 7 from the start, 8 from 10 seconds and 9 from 60; counting is enabled and begins again
  // after a purchase.
  FixedSettings<PlayerIAPTiersSettings> settings{
      PlayerIAPTiersSettings{{{7, 0}, {8, 10}, {9, 60}}, true, true}};
  IAPPurchaseCountModel purchases{game.purchases, game.listener};
  PlayerIAPTierModel tiers{data, settings, purchases, game.purse.runner};
};

TEST_F(PurchaseTiers, RiseWithTheTimeSinceTheLastPurchase) {
  EXPECT_EQ(tiers.CurrentTier(), 7);
  Play(9);
  EXPECT_EQ(tiers.CurrentTier(), 7);
  // The tenth second meets the bound exactly, which is enough.
  Play(1);
  EXPECT_EQ(tiers.CurrentTier(), 8);
  Play(50);
  EXPECT_EQ(tiers.CurrentTier(), 9);
  Buy();
  EXPECT_EQ(purchases.PurchaseCount(), 1);
  EXPECT_EQ(tiers.CurrentTier(), 7);
  Play(10);
  EXPECT_EQ(tiers.CurrentTier(), 8);
}

TEST_F(PurchaseTiers, StandStillForBuyersWhereTheSettingsSaySo) {
  settings.Set(PlayerIAPTiersSettings{{{7, 0}, {8, 10}}, true, false});
  Play(10);
  EXPECT_EQ(tiers.CurrentTier(), 8);
  Buy();
  // Twice the time that tier 8 needs, so counting on would show.
  Play(20);
  EXPECT_EQ(tiers.CurrentTier(), 7);
  EXPECT_EQ(tiers.InGameTimeSinceLastPurchase(), 0);
}

}  // namespace
