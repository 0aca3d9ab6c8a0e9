/*
 * Plays the energy through a test purse whose clock moves only when told. Closing a purse gives
 * its save, from which the next one starts after the given absence, so restarts and time away are
 * tested like a real session. The first tests cover recharging and spending, those named
 * EnergyRefill the sale for gems and ads. The numbers rest on the built-in settings: 100 energy at
 * the start and as maximum, and 120 seconds for each one that comes back.
 */
#include <gmock/gmock.h>

#include "base/testing/time_zone.h"
#include "economy/testing/test_purse.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

TimeSpan SecondsLong(double seconds) { return TimeSpan::FromSeconds(seconds); }

// With these, gems are refused until the ads run out or a price override is set.
PurseSettings WithAdsOnly() {
  PurseSettings settings = PurseSettings::BuiltIn();
  settings.energy.adQuantitySettings.defaultAdSettings->recoveryCostType = DynamicCostType::Ad;
  return settings;
}

}  // namespace

TEST(Energy, ComesBackDuringAnAbsenceInWholePeriods) {
  TestPurse first;
  first.Pass(TimeSpan::FromHours(1));  // the time spent full does not count
  EXPECT_TRUE(first.energy.Consume(10));

  TestPurse second(first.Close(TimeSpan::FromMinutes(5)));
  // 90 were left, and 300 seconds hold two whole periods.
  EXPECT_EQ(second.energy.CurrentEnergy(), 92);
  // The 60 seconds left over were dropped, so the next one needs a full 120 again.
  second.Pass(SecondsLong(119));
  EXPECT_EQ(second.energy.CurrentEnergy(), 92);
  second.Pass(SecondsLong(1));
  EXPECT_EQ(second.energy.CurrentEnergy(), 93);
  EXPECT_EQ(TestPurse(second.Close(TimeSpan::FromDays(400))).energy.CurrentEnergy(), 100);
}

TEST(Energy, FromRewardsGoesBeyondTheMaximumAndRechargesOnlyBelowIt) {
  TestPurse purse;
  EXPECT_TRUE(purse.energy.Consume(10));
  purse.energy.RecoverByReward(50, false, RewardSource::Quests);
  purse.Pass(SecondsLong(1000));
  // 90 + 50; a thousand seconds above the maximum add nothing.
  EXPECT_EQ(purse.energy.CurrentEnergy(), 140);
  // Leaves 99, just below the maximum, so a fresh period begins with this.
  EXPECT_TRUE(purse.energy.Consume(41));
  EXPECT_EQ(purse.energy.RechargeTimeLeft(), SecondsLong(120));
  purse.Pass(SecondsLong(120));
  EXPECT_EQ(purse.energy.CurrentEnergy(), 100);
  // What came back by itself is not reported, only the reward.
  EXPECT_THAT(purse.analytics.events,
              ElementsAre(R"(energy_obtained {"amount":50,"source":"Quests"})"));
}

TEST(Energy, RefusesWhatItLacksUnlessItIsInfinite) {
  TestPurse purse;
  int refusals = 0;
  const Subscription refused = purse.energy.OnEnergyDepleted.Subscribe([&] { ++refusals; });
  EXPECT_FALSE(purse.energy.Consume(101));
  EXPECT_TRUE(purse.energy.Consume(100));
  EXPECT_FALSE(purse.energy.Consume());
  purse.energy.SetInfiniteEnergyActive(true);
  EXPECT_TRUE(purse.energy.Consume(3));
  // The 101 and the one asked for at 0; while infinite, nothing is refused, taken or tracked.
  EXPECT_EQ(refusals, 2);
  EXPECT_EQ(purse.energy.CurrentEnergy(), 0);
  EXPECT_THAT(purse.ads.tracked,
              ElementsAre("energy_depleted", "virtual_resource_transaction -100 ENERGY"));
}

TEST(Energy, CanBeHurriedAndGivenMoreRoom) {
  TestPurse purse;
  EXPECT_TRUE(purse.energy.Consume(60));
  purse.energy.BoostEnergyTimer(3600);
  purse.Pass(SecondsLong(1));
  // 40 were left, and the 3600 seconds hold 30 periods of 120.
  EXPECT_EQ(purse.energy.CurrentEnergy(), 70);
  purse.energy.IncreaseMaximumEnergy(80);
  // Of the 80 only 50 count, which is the cap on extra energy.
  EXPECT_EQ(purse.energy.MaxEnergy(), 150);
  EXPECT_EQ(purse.energy.CurrentEnergy(), 150);
}

TEST(Energy, FillsUpAtOnceWhenItStartsLowHoweverShortItsPeriod) {
  PurseSettings settings = PurseSettings::BuiltIn();
  settings.energy.startingEnergy = 5;
  // A new save has no start of a period yet, so the count begins at the year 1 and must be cut to
  // what is missing before it becomes an int.
  settings.energy.maxRechargeTimer = 0.5f;  // more periods since the year 1 than an int holds
  EXPECT_EQ(TestPurse({}, settings).energy.CurrentEnergy(), 100);
}

TEST(EnergyRefill, GetsDearerUntilMidnight) {
  const TestTimeZone zone("UTC");
  TestPurse purse;
  purse.Gems().Earn(100, CurrencyEarnSource::Unknown);
  // Each price is the first one times a power of 1.5: 22.5 goes to 22, 33.75 to 34 and 50.625 to
  // 51.
  for (const int price : {10, 15, 22, 34, 51}) {
    const int before = purse.Gems().Current();
    EXPECT_TRUE(purse.energy.RecoverByCurrency(purse.energy.Refill()));
    EXPECT_EQ(before - purse.Gems().Current(), price);
  }
  // The five cost 132 of 150 gems, and the 18 left do not pay for a sixth at 76.
  EXPECT_FALSE(purse.energy.RecoverByCurrency(purse.energy.Refill()));
  EXPECT_EQ(purse.energy.CurrentEnergy(), 600);
  // The first refill: 140 is what remains after paying 10, and no ad has been used.
  EXPECT_THAT(purse.analytics.events,
              Contains(R"(click_buy_energy {"current_hc":140,"cost_type":"CurrencyOrAd",)"
                       R"("currency_used":1,"available_ads":3})"));

  // Midnight lies between the two absences, so the first keeps the raised price and the second
  // starts over.
  EXPECT_EQ(TestPurse(purse.Close(TimeSpan::FromHours(11.9))).energy.RechargeCost().Value(), 76);
  EXPECT_EQ(TestPurse(purse.Close(TimeSpan::FromHours(12.1))).energy.RechargeCost().Value(), 10);
  purse.Pass(TimeSpan::FromHours(12.1));
  EXPECT_EQ(purse.energy.RechargeCost().Value(), 10);
}

TEST(EnergyRefill, OfALessonIsFreeAndDoesNotCount) {
  TestPurse purse({}, WithAdsOnly());  // who could not buy one otherwise
  int triggers = 0;
  const Subscription told = purse.energy.OnEnergyTutorialTriggered.Subscribe([&] { ++triggers; });
  // A price of 0 is still a price: it changes the cost type from Ad to Currency, without which the
  // next line would throw.
  purse.energy.SetRechargeCostOverride(0);
  EXPECT_TRUE(purse.energy.RecoverByCurrency(purse.energy.Refill()));
  purse.energy.SetRechargeCostOverride({});
  // The free refill was counted like any other; without this the next one would cost 15.
  purse.energy.ResetCurrencyCost();
  purse.lessons.Finish(TutorialStepId::Bubble);
  purse.lessons.Finish(TutorialStepId::Energy);
  EXPECT_EQ(purse.Gems().Current(), 50);
  EXPECT_EQ(purse.energy.RechargeCost().Value(), 10);
  // Only the end of the energy lesson is announced, not that of the other.
  EXPECT_EQ(triggers, 1);
}

TEST(EnergyRefill, OfALessonLeavesTheAdBesideIt) {
  TestPurse purse;
  purse.energy.SetRechargeCostOverride(0);
  EXPECT_EQ(purse.energy.RechargeCostType(), DynamicCostType::CurrencyOrAd);
}

TEST(EnergyRefill, IsForSaleOnceUnlockedAndOnlyOnTheMainBoard) {
  TestPurse purse;
  EXPECT_FALSE(purse.energy.IsEnergyBuyEnabled());
  purse.quests.CompleteUpTo(2);
  // Both conditions are needed: the feature unlocked by quests, and a board that offers it.
  EXPECT_TRUE(purse.energy.IsEnergyBuyEnabled());
  purse.unlocks.UpdateBoardConfig(kAlternateBoardFeatures);
  EXPECT_FALSE(purse.energy.IsEnergyBuyEnabled());
}

TEST(EnergyRefill, TurnsToGemsWhenTheAdsAreUsedUpAlsoAfterARestart) {
  TestPurse purse({}, WithAdsOnly());
  EXPECT_THROW((void)purse.energy.RecoverByCurrency(purse.energy.Refill()), InvalidOperationError);
  // Without Watch the reward callback is never run, so no energy is paid and no use is counted.
  purse.energy.RecoverByAd();  // closed early
  EXPECT_EQ(purse.energy.CurrentEnergy(), 100);
  for (int i = 0; i < 3; ++i) {
    purse.energy.RecoverByAd();
    purse.ads.Watch();
  }
  // Three ads of 20 each, which is also the limit.
  EXPECT_EQ(purse.energy.CurrentEnergy(), 160);
  EXPECT_EQ(purse.analytics.Count("ad_exhausted"), 1);
  EXPECT_EQ(purse.energy.RechargeCostType(), DynamicCostType::Currency);
  EXPECT_THROW(purse.energy.RecoverByAd(), InvalidOperationError);

  // The cost type is not saved; it is worked out again from the three uses in the save.
  TestPurse later(purse.Close(), WithAdsOnly());
  EXPECT_TRUE(later.energy.RecoverByCurrency(later.energy.Refill()));
  // After a day the count is cleared before the type is chosen, so ads are on offer again.
  EXPECT_EQ(TestPurse(purse.Close(TimeSpan::FromDays(1)), WithAdsOnly()).energy.RechargeCostType(),
            DynamicCostType::Ad);
}

TEST(EnergyRefill, TakesNoAdThatWouldBringNothing) {
  // Sets one of the two fields to 0 in each round; either alone must take the ad out of
  // CurrencyOrAd.
  for (int EnergyAdSettings::*nothing :
       {&EnergyAdSettings::recoveryAdAmount, &EnergyAdSettings::adLimit}) {
    PurseSettings settings = WithAdsOnly();
    EnergyAdSettings& ads = *settings.energy.adQuantitySettings.defaultAdSettings;
    ads.recoveryCostType = DynamicCostType::CurrencyOrAd;
    ads.*nothing = 0;
    EXPECT_EQ(TestPurse({}, settings).energy.RechargeCostType(), DynamicCostType::Currency);
  }
}

TEST(EnergyRefill, AnAdThatOutlastsItsGameTouchesNothing) {
  TestPurse purse({}, WithAdsOnly());
  // Lives outside the model, so that it can still be read once the model is gone.
  EnergyData data = EnergyData::New();
  auto energy = std::make_unique<EnergyModel>(purse.energySettings, data, purse.clock, purse.runner,
                                              purse.wallets, purse.ads, purse.ads, purse.analytics,
                                              purse.spending, purse.playtime);
  energy->Initialize();
  energy->RecoverByAd();
  // The ad is still pending here, and its callback holds only a Ref, which is now empty.
  energy = nullptr;
  purse.ads.Watch();
  EXPECT_EQ(data.energy, 100);
  EXPECT_THAT(purse.analytics.events, IsEmpty());
}
