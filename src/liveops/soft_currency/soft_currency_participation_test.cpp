/*
 * Tests that coins become points at the rate in the settings between Start and Stop, and that
 * undoing a sale takes its points back.
 */
#include "liveops/soft_currency/soft_currency_participation.h"

#include <gtest/gtest.h>

#include "base/testing/logged_errors.h"
#include "economy/testing/test_purse.h"
#include "liveops/kind_rows.h"

namespace {

// An event that has only this kind, made from its settings as the game does it.
struct CoinEvent {
  explicit CoinEvent(const char* json) : settings(FromJson<LiveOpsParticipationSettings>(json)) {
    event.AddExisting(points);
    event.AddExisting<IWalletsProvider>(purse.wallets);
    participation = TryMakeLiveOpsParticipation(settings, data, event);
  }

  // The order of these members matters: points is built on data, and the constructor's body puts
  // points and the wallets into the scope before the participation is made from it.
  TestPurse purse;
  LiveOpsData data = {.liveOpsId = 1400145663};
  LiveOpsPointsWalletModel points{data.pointsWalletData};
  Scope event{"event"};
  const LiveOpsParticipationSettings settings;
  std::shared_ptr<BaseLiveOpsParticipationModel> participation;
};

}  // namespace

TEST(SoftCurrencyParticipation, EarnsForEveryCoinBetweenStartAndStop) {
  CoinEvent event(R"({"type":"SoftCurrency","pointsMultiplier":0.5})");
  ICurrencyWalletModel& coins = event.purse.Coins();
  const auto earn = [&](int amount) { coins.Earn(amount, CurrencyEarnSource::Orders); };

  earn(100);
  EXPECT_EQ(event.points.Current(), 0);
  event.participation->Start();
  earn(25);
  // 25 times 0.5 is 12.5, and the half is not counted.
  EXPECT_EQ(event.points.Current(), 12);
  coins.EarnSilent(10, CurrencyEarnSource::Orders);
  // A silent earning counts as well: 10 times 0.5 adds 5 to the 12.
  EXPECT_EQ(event.points.Current(), 17);
  event.participation->Stop();
  earn(100);
  EXPECT_EQ(event.points.TotalEarned(), 17);
}

TEST(SoftCurrencyParticipation, GivesBackTheCoinsOfASaleWithTheirPoints) {
  CoinEvent event(R"({"type":"SoftCurrency","pointsMultiplier":1})");
  event.participation->Start();
  // A hundred rounds, so that even a small remainder per sale would add up and show.
  for (int sale = 0; sale < 100; ++sale) {
    event.purse.Coins().Earn(40, CurrencyEarnSource::Orders);
    ASSERT_TRUE(event.purse.Coins().Undo(40));
  }
  EXPECT_EQ(event.points.Current(), 0);
  EXPECT_EQ(event.points.TotalEarned(), 0);

  event.purse.Coins().Earn(40, CurrencyEarnSource::Orders);
  // Leaves 10 of the 40 points, fewer than the undo below wants back.
  ASSERT_TRUE(event.points.Spend(30));
  ASSERT_TRUE(event.purse.Coins().Undo(40));
  EXPECT_EQ(event.points.Current(), 0);  // never below
}
