/*
 * Plays the treasure feature against a test purse with its own clock, shop, ads and wallets. The
 * fixture links the generator, the trigger, the state manager and the purchase. Some tests call
 * states.Initialize and let seconds pass, others ask the generator directly. The built-in settings
 * are the starting point, so the expected times and amounts depend on that data.
 */
#include <gmock/gmock.h>

#include "board/testing/test_board.h"
#include "economy/collect_announcer.h"
#include "shop/treasure/random_treasure_reward_purchase.h"
#include "shop/treasure/random_treasure_state_manager.h"
#include "shop/treasure/random_treasure_trigger_model.h"

namespace {

using testing::AllOf;
using testing::Each;
using testing::IsEmpty;
using testing::SizeIs;

// A treasure with the game's numbers, for a player whose order misses a hammer.
class Treasure : public testing::Test {
 protected:
  static constexpr int kHammer = 101003;

  Treasure() {
    purse.unlocks.UpdateBoardConfig(kMainBoardFeatures);
    orders.missing = {kHammer};
  }

  // Goes second by second because WaitForPlayer and Recharge wait one second at a time.
  void PassSeconds(int seconds) {
    while (seconds-- > 0) purse.Pass(TimeSpan::FromSeconds(1));
  }
  // Stops at the first second with a treasure, so the tests give the longest wait they accept;
  // false if none came by then.
  bool WaitForTreasure(int longest) {
    while (!trigger.IsEnabled() && longest-- > 0) PassSeconds(1);
    return trigger.IsEnabled();
  }
  void Take() {
    const ItemPurchaseData offer = trigger.Treasures().front().data;
    // The shop is open during the purchase, so the cooldown after it starts when the shop closes
    // below.
    purse.shop.SetAsOpen();
    if (offer.costType == DynamicCostType::Ad) {
      purchase.PurchaseByAds(offer.id, {});
      purse.ads.Watch();
    } else {
      EXPECT_TRUE(purchase.PurchaseByCurrency(offer.id, {}));
    }
    purse.shop.SetAsClosed();
  }

  static PurseSettings WithTreasure() {
    PurseSettings settings = PurseSettings::BuiltIn();
    settings.unlocks.shopSections.Add(ShopSection::RandomTreasure,
                                      FeatureUnlockSettings{FeatureUnlockType::CompletedQuests, 0});
    return settings;
  }

  // Members are built in this order, and later ones keep references to earlier ones, so the order
  // has to stay.
  TestPurse purse{{}, WithTreasure()};
  FakeOrderNeeds orders;
  RandomProvider random{3};
  FixedSettings<RandomTreasureSettings> settings{
      BuiltInSettings<RandomTreasureSettings>("Remote/random-rewards-settings")};
  RandomTreasureData data;
  RandomTreasureGenerator generator{settings, orders, purse.quests, purse.catalog.provider, random};
  RandomTreasureTriggerModel trigger{settings, generator,       purse.shop,
                                     random,   purse.analytics, purse.runner};
  RandomTreasureStateManager states{data,        settings,        trigger,     purse.unlocks,
                                    purse.clock, purse.analytics, purse.runner};
  SaleCounter counter{purse.wallets, purse.spending,  purse.rewards,
                      purse.ads,     purse.analytics, purse.catalog.provider};
  CollectAnnouncer announcer{purse.catalog.provider};
  RandomTreasureRewardPurchase purchase{trigger, counter, announcer};
};

}  // namespace

TEST_F(Treasure, ComesThreeTimesForAnAdTwiceForGemsAndThenRests) {
  states.Initialize();
  PassSeconds(479);
  EXPECT_FALSE(trigger.IsEnabled());
  // Pays for the two treasures that cost gems; without enough, PurchaseByCurrency is refused and
  // Take fails.
  purse.Gems().EarnSilent(500, CurrencyEarnSource::Unknown);
  for (int i = 0; i < 5; ++i) {
    ASSERT_TRUE(WaitForTreasure(4321)) << i;
    EXPECT_THAT(trigger.Treasures(), SizeIs(2));
    const auto cost = i < 3 ? DynamicCostType::Ad : DynamicCostType::Currency;
    for (const TreasureReward& offer : trigger.Treasures()) EXPECT_EQ(offer.data.costType, cost);
    Take();
    EXPECT_FALSE(trigger.IsEnabled());
  }
  EXPECT_FALSE(WaitForTreasure(4 * 3600));
  // None in the first four hours and one within the next five: the rest ends four to nine hours
  // on.
  ASSERT_TRUE(WaitForTreasure(5 * 3600));
  EXPECT_EQ(trigger.Treasures()[0].data.costType, DynamicCostType::Ad);
}

TEST_F(Treasure, NeitherComesNorGoesWhileTheShopIsOpen) {
  states.Initialize();
  purse.shop.SetAsOpen();
  // The cooldown runs out while the shop is open, so the treasure waits for the closing.
  EXPECT_FALSE(WaitForTreasure(1000));
  purse.shop.SetAsClosed();
  EXPECT_TRUE(trigger.IsEnabled());
  purse.shop.SetAsOpen();
  PassSeconds(1000);
  EXPECT_TRUE(trigger.IsEnabled());
  purse.shop.SetAsClosed();
  EXPECT_FALSE(trigger.IsEnabled());
}

TEST_F(Treasure, AnAdThatIsLongerThanItsStayIsStillPaidOnce) {
  states.Initialize();
  ASSERT_TRUE(WaitForTreasure(721));
  const TreasureReward offer = trigger.Treasures().front();
  purchase.PurchaseByAds(offer.data.id, {});
  // The stay ends during the ad, so the trigger has dropped the offer when Watch finishes.
  PassSeconds(601);
  EXPECT_FALSE(trigger.IsEnabled());
  const int gems = purse.Gems().Current();
  purse.ads.Watch();
  // The reward is either an entry in the box or more gems; the comparison adds 1 in the second
  // case, so exactly one of them must hold.
  EXPECT_EQ(purse.rewardBox.entries.size() + (purse.Gems().Current() > gems), 1u);
  EXPECT_EQ(data.stacks, 1);
  EXPECT_TRUE(WaitForTreasure(4321));
}

TEST_F(Treasure, WithoutAnOrderThereAreOnlyGems) {
  orders.missing = {};
  EXPECT_THAT(
      generator.GenerateTreasures(true),
      AllOf(SizeIs(1), Each(testing::Field(&TreasureReward::type, TreasureRewardType::HC))));
  // With no order there are just gems to give, and none are offered for a price.
  EXPECT_THAT(generator.GenerateTreasures(false), IsEmpty());
  purse.quests.CompleteUpTo(16);
  EXPECT_EQ(generator.GenerateTreasures(true)[0].data.amount, 3);
}

TEST_F(Treasure, OffersSomethingElseForWhatTheGameDoesNotHave) {
  constexpr int kWithdrawn = 999999;
  constexpr int kPart = 100001;
  RandomTreasureSettings other = *settings.Value();
  // Both parts serve the hammer's family, 101003 / 1000 = 101, but the first is not in the
  // catalog, so each draw must give the second.
  other.sourceItemReward = {{kHammer / 1000, kWithdrawn, TreasureRewardCostType::AdOrHC, 5},
                            {kHammer / 1000, kPart, TreasureRewardCostType::AdOrHC, 5}};
  other.rewardChance.defaultRewards.chances = {{TreasureRewardType::SourceItem, 1}};
  settings.Set(other);
  for (int i = 0; i < 10; ++i) {
    const auto treasures = generator.GenerateTreasures(true);
    ASSERT_THAT(treasures, SizeIs(1));
    EXPECT_EQ(treasures[0].data.id, kPart);
  }
}

TEST_F(Treasure, OffersNothingHigherThanWhatIsMissing) {
  constexpr int kCandle = 102001;
  orders.missing = {kCandle};
  // Even turns ask for ads and odd ones for gems.
  for (int i = 0; i < 50; ++i) {
    for (const TreasureReward& offer : generator.GenerateTreasures(i % 2 == 0)) {
      if (offer.type == TreasureRewardType::OrderItem) EXPECT_LE(offer.data.id, kCandle);
    }
  }
}
