/*
 * Plays one customer through two purchases a week apart, then reads the journal on disk to see
 * what the analytics sinks were told. The category tags are asked while the game runs; the journal
 * is read after the second Close and covers both sittings.
 */
#include <gmock/gmock.h>

#include "analytics/categorization/player_categorization.h"
#include "app/testing/buying_moves.h"
#include "app/testing/test_game.h"

using testing::ContainsRegex;
using testing::HasSubstr;

TEST(ReportsJourney, APurchaseReachesAllFourServicesAndMakesABuyer) {
  TestGame game;
  BuyingMoves moves{game};
  game.WriteAsset("Settings/Remote/iap-tracking-settings.json",
                  R"({"sendIAPEventsToFacebook": true})");
  const auto is = [&](PlayerCategory category) {
    return game.Get<IPlayerCategorizationModel>().HasActiveTag(static_cast<int>(category));
  };
  const auto buy = [&] {
    game.journey.Wait(2);  // until it has become light
    moves.Buy("hardcurrency.jar", StoreAnswer::Buy());
    // The tag is waited for, since it may follow the purchase some frames later.
    EXPECT_TRUE(game.WaitUntil([&] { return is(PlayerCategory::BuyerWeek); }));
    moves.TakeCards();
  };
  moves.StartAndOpen();
  EXPECT_TRUE(is(PlayerCategory::NoBuyer));
  buy();
  EXPECT_FALSE(is(PlayerCategory::NoBuyer));
  game.Close();

  // The week passes while the game is closed, so the next start has to work out from what was
  // saved that the buyer has gone dormant.
  game.clock.Advance(TimeSpan::FromDays(7));
  moves.StartAndOpen();
  game.journey.Wait(3);
  EXPECT_TRUE(is(PlayerCategory::DormantBuyerWeek));
  EXPECT_EQ(game.EventsOfAPause("playtime"), 1);  // he tells it when he leaves
  buy();
  EXPECT_FALSE(is(PlayerCategory::DormantBuyerWeek));
  game.Close();

  const std::string journal = game.folder.Read("data/analytics.jsonl");
  EXPECT_THAT(journal, HasSubstr(R"("sink":"firebase","event":"transaction_iap")"));
  EXPECT_THAT(journal, HasSubstr(R"("revenue":"4.99")"));
  EXPECT_THAT(journal, HasSubstr(R"("sink":"engine","event":"transaction_iap")"));
  EXPECT_THAT(journal, HasSubstr(R"("sink":"singular","event":"purchase")"));
  EXPECT_THAT(journal, HasSubstr(R"("sink":"facebook","event":"purchase")"));
  EXPECT_THAT(journal, ContainsRegex(R"("event":"playtime".*"categorization_active_tags":"4 1")"));
  EXPECT_THAT(journal, HasSubstr(R"("property":"total_purchases","content":"2")"));
  // Two purchases at 4.99 make 9.98, so count and revenue must run on across the restart.
  EXPECT_THAT(journal, HasSubstr(R"("property":"total_purchases_revenue","content":"9.98")"));
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}
