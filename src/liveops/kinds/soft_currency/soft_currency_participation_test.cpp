/*
 * Checks how coins become event points, with a real participation built from JSON on top of a test
 * purse. One test covers the span between Start and Stop, the other the undoing of sales.
 */
#include <gtest/gtest.h>

#include "economy/testing/test_purse.h"
#include "liveops/testing/test_participation.h"

namespace {

struct CoinEvent {
  explicit CoinEvent(const std::string& json) : event(Map(), json) {}
  Scope& Map() {
    map.AddExisting<IWalletsProvider>(purse.wallets);
    return map;
  }

  // The order matters: event is built from Map(), which needs both purse and map, and the two
  // references below point into event.
  TestPurse purse;
  Scope map{"map"};
  TestParticipation event;
  LiveOpsPointsWalletModel& points = event.points;
  BaseLiveOpsParticipationModel& participation = *event.participation;
};

}  // namespace

TEST(SoftCurrencyParticipation, EarnsForEveryCoinBetweenStartAndStop) {
  CoinEvent event(R"({"type":"SoftCurrency","pointsMultiplier":0.5})");
  ICurrencyWalletModel& coins = event.purse.Coins();
  const auto earn = [&](int amount) { coins.Earn(amount, CurrencyEarnSource::Orders); };

  earn(100);
  EXPECT_EQ(event.points.Current(), 0);
  event.participation.Start();
  earn(25);
  // 25 coins at 0.5 make 12.5, which counts as 12; the 10 silent ones add 5, hence 17.
  EXPECT_EQ(event.points.Current(), 12);
  coins.EarnSilent(10, CurrencyEarnSource::Orders);
  EXPECT_EQ(event.points.Current(), 17);
  event.participation.Stop();
  earn(100);
  EXPECT_EQ(event.points.TotalEarned(), 17);
}

TEST(SoftCurrencyParticipation, GivesBackTheCoinsOfASaleWithTheirPoints) {
  CoinEvent event(R"({"type":"SoftCurrency","pointsMultiplier":1})");
  event.participation.Start();
  for (int sale = 0; sale < 100; ++sale) {
    event.purse.Coins().Earn(40, CurrencyEarnSource::ItemSale);
    ASSERT_TRUE(event.purse.Coins().Undo(40));
  }
  EXPECT_EQ(event.points.Current(), 0);
  EXPECT_EQ(event.points.TotalEarned(), 0);

  event.purse.Coins().Earn(40, CurrencyEarnSource::ItemSale);
  // Leaves 10 of the 40 points, fewer than the undo wants back.
  ASSERT_TRUE(event.points.Spend(30));
  ASSERT_TRUE(event.purse.Coins().Undo(40));
  EXPECT_EQ(event.points.Current(), 0);  // never below
}
