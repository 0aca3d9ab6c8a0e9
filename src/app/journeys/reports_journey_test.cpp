#include <gmock/gmock.h>

#include "analytics/analytics.h"
#include "analytics/categorization/player_categorization.h"
#include "analytics/shop_events.h"
#include "app/testing/test_game.h"

using testing::ContainsRegex;
using testing::HasSubstr;

TEST(ReportsJourney, APurchaseReachesAllFourServicesAndMakesABuyer) {
  TestGame game;
  game.WriteAsset("Settings/Remote/iap-tracking-settings.json",
                  R"({"sendIAPEventsToFacebook": true})");
  game.Start();
  const auto is = [&](PlayerCategory category) {
    return game.Get<IPlayerCategorizationModel>().HasActiveTag(static_cast<int>(category));
  };
  EXPECT_TRUE(is(PlayerCategory::NoBuyer));
  ShopEvents::ShopTransactionResultSuccess(game.Get<IAnalyticsManager>(),
                                           {"gems.small", 4.99, "EUR"}, 10);
  game.Get<IPlayerCategorizationModel>().TriggerPurchaseComplete();
  EXPECT_FALSE(is(PlayerCategory::NoBuyer));
  EXPECT_TRUE(is(PlayerCategory::BuyerWeek));
  game.Close();

  game.clock.Advance(TimeSpan::FromDays(7));
  game.Start();
  game.journey.Wait(3);
  EXPECT_TRUE(is(PlayerCategory::DormantBuyerWeek));
  game.journey.GetShell().SetPaused(true);  // he tells it when he leaves
  game.journey.GetShell().SetPaused(false);
  game.Get<IPlayerCategorizationModel>().TriggerPurchaseComplete();
  EXPECT_FALSE(is(PlayerCategory::DormantBuyerWeek));
  EXPECT_TRUE(is(PlayerCategory::BuyerWeek));
  game.Close();

  const std::string journal = game.folder.Read("data/analytics.jsonl");
  EXPECT_THAT(journal, HasSubstr(R"("sink":"firebase","event":"transaction_iap")"));
  EXPECT_THAT(journal, HasSubstr(R"("sink":"engine","event":"transaction_iap")"));
  EXPECT_THAT(journal, HasSubstr(R"("sink":"singular","event":"purchase")"));
  EXPECT_THAT(journal, HasSubstr(R"("sink":"facebook","event":"purchase")"));
  EXPECT_THAT(journal, ContainsRegex(R"("event":"playtime".*"categorization_active_tags":"4 1")"));
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}
