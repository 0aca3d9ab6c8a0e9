/*
 * Checks how an emptied generator is filled again through ISourceRefreshModel, and when the prompt
 * model offers it. The refill tests empty a generator, may let minutes pass so that its gem price
 * falls, then pay and read back charges, gems and analytics. An ad takes two steps: RechargeByAd
 * asks for it, and the charges come once purse.ads.Watch has ended it.
 */
#include <gmock/gmock.h>

#include "items/generators/manual_source_item_model.h"
#include "items/generators/source_refresh_model.h"
#include "items/generators/source_refresh_prompt_model.h"
#include "items/testing/test_items.h"

namespace {

class Refills : public testing::Test, public TestItems, public Items {
 protected:
  Refills() { Start(); }
  // One charge is set and then used, so the generator is left with zero.
  BoardItemModel& PutEmpty(Vec2Int cell) {
    BoardItemModel& toolbox = Put(cell, kToolbox);
    PartAt<ManualSourceItemModel>(cell).OverrideCharges(1);
    Use(cell);
    return toolbox;
  }
  // With the threshold at 11, a price of 12 gems bars the ad and a price of 10 allows it.
  void AllowOneAd() {
    Change<SourceRefreshSettings>([](auto& settings) {
      settings.adQuantitySettings.defaultAdSettings->adLimit = 1;
      for (auto& refill : settings.sourceRechargeSettings) refill.minThresholdForAd = 11;
    });
  }
  bool Refill(BoardItemModel& item) {
    return refills.RechargeByCurrency(item, refills.GetCurrencyRefreshPrice(item).Info());
  }

  ISourceRefreshModel& refills = Get<ISourceRefreshModel>();
};

TEST_F(Refills, CostLessTheLongerHeHasWaitedAndArePaidOnce) {
  BoardItemModel& toolbox = PutEmpty({0, 0});
  int priceChanges = 0;
  const Subscription watch =
      refills.OnRechargeCostPerTimeUpdated.Subscribe([&] { ++priceChanges; });
  refills.StartDynamicPricePerTimeRoutine(toolbox);
  EXPECT_EQ(refills.GetCurrencyRefreshPrice(toolbox).Value(), 12);
  // Eight minutes bring the price from 12 down to 10, with one event for both steps together.
  Pass(1);
  Pass(7);
  EXPECT_EQ(priceChanges, 1);

  EXPECT_TRUE(Refill(toolbox));
  // The second call must be refused: 50 - 10 = 40 gems shows that one payment was taken.
  EXPECT_FALSE(Refill(toolbox));
  EXPECT_EQ(Gems(), 40);
  EXPECT_EQ(Charges({0, 0}), 100);
  EXPECT_THAT(purse.analytics.events,
              testing::Contains(R"(source_refresh {"item_id":100002,"hc_paid":10,)"
                                R"("cost_type":"Currency"})"));
}

TEST_F(Refills, AreRefusedWithoutGemsOrWithoutAPrice) {
  // Of 50 gems 11 remain, one short of the price of 12.
  EXPECT_TRUE(purse.Gems().Spend(39));
  EXPECT_FALSE(Refill(PutEmpty({0, 0})));
  EXPECT_EQ(Charges({0, 0}), 0);

  BoardItemModel& pinata = Put({8, 0}, kPinata);
  PartAt<ManualSourceItemModel>({8, 0}).EmptyCharges();
  EXPECT_FALSE(refills.IsCurrencyRechargeEnabled(pinata));
}

TEST_F(Refills, AreOfferedOnlyForWhatGivesCharges) {
  AllowOneAd();
  BoardItemModel& toolbox = PutEmpty({0, 0});
  Pass(8);
  const struct {
    float forGems, forAd;
  } cases[] = {{0, 1}, {-1, 0}, {0.03f, 0.05f}};
  // Gems and ads are judged apart, each by its own amount. The last pair stays in force after the
  // loop, so the refill below is refused and costs nothing.
  for (const auto& [forGems, forAd] : cases) {
    Change<SourceRefreshSettings>([&](auto& settings) {
      settings.recoveryCurrencyAmount = forGems;
      settings.recoveryAdAmount = forAd;
    });
    EXPECT_EQ(refills.IsCurrencyRechargeEnabled(toolbox), forGems == -1) << forGems;
    EXPECT_EQ(refills.IsAdRechargeEnabled(toolbox), forAd != 0) << forAd;
  }
  EXPECT_FALSE(Refill(toolbox));
  EXPECT_EQ(Gems(), 50);
}

TEST_F(Refills, AnAdPaysForACheapOneUntilTheLimitAndAgainTomorrow) {
  BoardItemModel& first = PutEmpty({0, 0});
  BoardItemModel& second = PutEmpty({8, 0});
  AllowOneAd();
  EXPECT_FALSE(refills.IsAdRechargeEnabled(first));  // 12 gems
  Pass(8);
  ASSERT_TRUE(refills.IsAdRechargeEnabled(first));
  refills.RechargeByAd(first);
  EXPECT_EQ(Charges({0, 0}), 0);
  purse.ads.Watch();
  EXPECT_EQ(Charges({0, 0}), 25);
  EXPECT_EQ(Gems(), 50);
  // Both generators share the limit: the ad for the first has used it up for the second.
  EXPECT_FALSE(refills.IsAdRechargeEnabled(second));
  EXPECT_EQ(purse.analytics.Count("ad_exhausted"), 1);
  Pass(24 * 60);
  EXPECT_TRUE(refills.HasAvailableAdUses());
}

TEST_F(Refills, EachAdBeginsTheTimeOfARefreshingLimitAnew) {
  AllowOneAd();
  Change<SourceRefreshSettings>([](auto& settings) {
    settings.adQuantitySettings.defaultAdSettings->adResetSettings = {
        ResetType::RefreshingTimedReset, 3600};
  });
  BoardItemModel& toolbox = PutEmpty({0, 0});
  Pass(8);
  refills.RechargeByAd(toolbox);
  purse.ads.Watch();
  // By now 63 minutes have passed in the test but only 55 since the ad, so this tells an hour
  // counted from the ad from one counted from the start.
  Pass(55);
  EXPECT_FALSE(refills.HasAvailableAdUses());
  Pass(6);
  EXPECT_TRUE(refills.HasAvailableAdUses());
}

TEST_F(Refills, AnAdForAGeneratorThatHasGoneIsNotCounted) {
  AllowOneAd();
  BoardItemModel& toolbox = PutEmpty({0, 0});
  Pass(8);
  refills.RechargeByAd(toolbox);
  const auto keptForUndo = At({0, 0}).ClearItem();  // as by a sale
  purse.ads.Watch();
  EXPECT_TRUE(refills.HasAvailableAdUses());
}

TEST_F(Refills, AreOfferedAtTheFifthTapInARowOnAnEmptyGenerator) {
  int offers = 0;
  const Subscription watch =
      Get<ISourceRefreshPromptModel>().OnSourceRefreshPrompt.Subscribe([&](auto&) { ++offers; });
  PutEmpty({8, 0});
  Put({0, 0}, kBolt);
  for (int tap = 0; tap < 4; ++tap) Pointer().Tap({8, 0});
  // The tap on the bolt breaks the row, so eight taps on the generator count as four and four.
  Pointer().Tap({0, 0});
  for (int tap = 0; tap < 4; ++tap) Pointer().Tap({8, 0});
  EXPECT_EQ(offers, 0);
  Pointer().Tap({8, 0});
  EXPECT_EQ(offers, 1);
  for (int tap = 0; tap < 2; ++tap) Pointer().Tap({8, 0});
  EXPECT_EQ(offers, 3) << "from now on, each further tap";
  Pointer().Drag({8, 0}, {8, 3});
  EXPECT_EQ(offers, 3) << "he moves it";
  EXPECT_FALSE(At({8, 0}).HasItem());
}

}  // namespace
