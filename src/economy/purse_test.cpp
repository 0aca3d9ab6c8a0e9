#include <gmock/gmock.h>

#include <memory>

#include "base/testing/time_zone.h"
#include "economy/shop/shop_layout_settings.h"
#include "economy/testing/test_purse.h"

// What is refused when it is read never replaces the last good settings.
TEST(PurseSettings, RefuseWhatNobodyCouldPlayWith) {
  const auto energy = [](const std::string& members) {
    return FromJson<EnergySettings>(R"({"adQuantitySettings": {"default": {}}, )" + members + "}");
  };
  EXPECT_NO_THROW(energy(R"("maxRechargeTimer": 1)"));
  EXPECT_THROW(energy(R"("maxRechargeTimer": 0)"), FormatError);
  EXPECT_THROW(energy(R"("maxRechargeTimer": 1, "currencyResetSettings": {"resetType": 3})"),
               FormatError);
  EXPECT_THROW(FromJson<EnergySettings>(R"({"maxRechargeTimer": 1})"), FormatError);

  const auto levels = [](const std::string& entries) {
    return FromJson<LevelProgressionSettings>(R"({"levels": [)" + entries + "]}");
  };
  EXPECT_NO_THROW(levels(R"({"level": 3, "xpObjective": 9}, {"level": 2, "xpObjective": 9})"));
  EXPECT_THROW(levels(R"({"level": 2, "xpObjective": 9}, {"level": 4, "xpObjective": 9})"),
               FormatError);
  EXPECT_THROW(levels(R"({"level": 2})"), FormatError);
  EXPECT_THROW(levels(""), FormatError);

  EXPECT_THROW(FromJson<FeatureUnlockSettings>(R"({"unlockType": 2})"), FormatError);
  EXPECT_THROW(FromJson<ShopLayoutCatalogSettings>(R"({"shopLayoutSettings": [{}, {}]})"),
               FormatError);
  EXPECT_THROW(FromJson<SuperChargeSettings>(R"({"statesSettings": [{}, {}]})"), FormatError);
}

// March in Berlin, whose clocks go forward on the 30th. Every day he empties the bar in the
// morning, looks in after a quarter of an hour, buys refills in the evening and plays on over
// midnight, or leaves before it. A quest a day.
TEST(Purse, IsRightOnEveryDayOfAMonth) {
  const TestTimeZone zone("Europe/Berlin");
  auto purse = std::make_unique<TestPurse>(PurseSave{.now = DateTime(2025, 3, 1)});
  const auto returnAt = [&](DateTime local) {
    const int quests = purse->quests.completed;
    purse =
        std::make_unique<TestPurse>(purse->Close(local.ToUniversalTime() - purse->clock.UtcNow()));
    purse->quests.completed = quests;
  };
  const auto empty = [&] { EXPECT_TRUE(purse->energy.Consume(purse->energy.CurrentEnergy())); };

  for (int day = 2; day <= 31; ++day) {
    SCOPED_TRACE(day);
    if (day >= 12 && day <= 16) continue;  // a holiday
    const DateTime morning(2025, 3, day, 8, 0, 0, DateTimeKind::Local);
    returnAt(morning);
    ASSERT_EQ(purse->energy.CurrentEnergy(), 100);
    ASSERT_EQ(purse->energy.RechargeCost().Value(), 10);
    ASSERT_EQ(purse->save.player.energy->currencyResetData.nextResetTime,
              morning.Date() + TimeSpan::FromDays(1));
    empty();
    returnAt(morning + TimeSpan::FromMinutes(15));
    ASSERT_EQ(purse->energy.CurrentEnergy(), 7);

    const int levelBefore = purse->level.Level();
    purse->level.AddExperience(200);
    ASSERT_EQ(purse->energy.CurrentEnergy(), 7 + 15 * (purse->level.Level() - levelBefore));
    purse->quests.CompleteUpTo(purse->quests.completed + 1);
    ASSERT_EQ(purse->unlocks.IsBubbleItemEnabled(), purse->quests.completed >= 7);
    ASSERT_EQ(purse->superCharge.IsEnabled(), purse->quests.completed >= 10);

    returnAt(morning + TimeSpan::FromHours(15.5));
    purse->Gems().Earn(25, CurrencyEarnSource::Unknown);
    ASSERT_TRUE(purse->energy.RecoverByCurrency(purse->energy.Refill()) &&
                purse->energy.RecoverByCurrency(purse->energy.Refill()));
    empty();
    purse->Pass(TimeSpan::FromMinutes(20));
    ASSERT_EQ(purse->energy.RechargeCost().Value(), 22);
    if (day % 2 == 0) continue;
    purse->Pass(TimeSpan::FromMinutes(20));
    ASSERT_EQ(purse->energy.RechargeCost().Value(), 10);
    ASSERT_EQ(purse->energy.CurrentEnergy(), 20);

    if (day != 29) continue;
    returnAt(DateTime(2025, 3, 30, 3, 10, 0, DateTimeKind::Local));  // two hours later, not three
    ASSERT_EQ(purse->energy.CurrentEnergy(), 80);
  }
  // 25 days of 200 experience; up to level 31 it takes 4,800. Ten levels have paid gems.
  EXPECT_EQ(purse->level.Level(), 31);
  EXPECT_EQ(purse->level.Experience(), 200);
  EXPECT_EQ(purse->Gems().Current(), 50 + 3 * 3 + 7 * 5);
}
