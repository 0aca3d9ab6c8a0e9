/*
 * Sells the almanac's premium pass in its editions through a store whose answers the tests choose.
 * The fixture starts the town, waits for the till and joins the running month, so clock and asset
 * changes that decide the month or its offers come before its Start. The tests then buy, kill or
 * move on to another month, and check that premium and its gems arrive together and once, and that
 * the screens offer just what the month sells.
 */
#include <gmock/gmock.h>

#include <regex>

#include "app/testing/board_screen_moves.h"
#include "app/testing/buying_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "base/files.h"
#include "config/remote_settings.h"
#include "economy/rewards/reward_manager.h"
#include "events/almanac/almanac_model.h"
#include "events/almanac/editions.h"

namespace {

// June has two editions, July one.
struct AlmanacEditions : testing::Test {
  ~AlmanacEditions() override { EXPECT_THAT(game.Errors(), testing::IsEmpty()); }

  ZidezadePassEventModel& Almanac() { return game.Get<ZidezadePassEventModel>(); }
  void Press(const std::string& name) {
    game.journey.Press(name);
    game.journey.Wait(1);
  }
  void Start() {
    town.StartAfter(12);
    WaitForTheStore();
    if (!Almanac().HasParticipated()) Almanac().Start();
  }
  // The answer is set to buying only once the till is ready. A test that wants another answer sets
  // it after Start, because this call would overwrite it.
  void WaitForTheStore() {
    ASSERT_TRUE(game.WaitUntil([&] { return shop.Till().Initialized(); }));
    shop.Store().SetAnswer(StoreAnswer::Buy());
  }
  void OpenEditions() {
    Almanac().RewardTrackGoldenTicketActivateButtonInteract();
    game.journey.Wait(1);
  }

  // The game is declared first because town and shop are built on it and must be destroyed before
  // it.
  TestGame game;
  TownMoves town{game};
  BuyingMoves shop{game};
};

}  // namespace

TEST_F(AlmanacEditions, AreSoldOnceWheneverTheGameDies) {
  Start();
  OpenEditions();
  game.Shot("editions-two");
  game.SaveNow();
  const int gems = shop.Gems();
  game.journey.Press("variantPurchaseButton");
  // The game dies one frame after the first press, two after the second and so on, so that every
  // stage of a purchase is cut once. The limit of 60 fails the test if premium does not come at
  // all.
  for (int frames = 1; !Almanac().HasPremium(); ++frames) {  // each time a little later
    ASSERT_LT(frames, 60);
    game.journey.Frames(frames);
    game.Kill();
    game.Start();
    WaitForTheStore();
    game.journey.Wait(2);
    // The purchase may also be completed by the restart itself. The gems are then counted once,
    // below the loop.
    if (Almanac().HasPremium()) break;
    // Without premium there must be no gems either: a purchase that was cut off leaves nothing
    // half given.
    EXPECT_EQ(shop.Gems(), gems);
    OpenEditions();
    game.journey.Press("variantPurchaseButton");
  }
  EXPECT_EQ(shop.Gems(), gems + 250);
  // One more restart after the success, which must not pay the 250 again.
  game.Kill();
  game.Start();
  WaitForTheStore();
  game.journey.Wait(2);
  EXPECT_TRUE(Almanac().HasPremium());
  EXPECT_EQ(shop.Gems(), gems + 250);
}

TEST_F(AlmanacEditions, FollowNewSettingsWhileTheBookStaysOpen) {
  Start();
  Almanac().ActiveEventBadgeButtonInteract();
  game.journey.Wait(4);
  const std::string variant = Almanac().VariantPremiumPassProductId();
  auto& setting = game.Get<RemoteSettings>().Get<ZidezadePassEventBalanceCatalogSettings>(
      "zidezadePassEventBalanceCatalogSettings");
  // A copy is changed, because the settings in use are shared and should stay whole until Take
  // puts the new ones in their place.
  auto changed = std::make_shared<ZidezadePassEventBalanceCatalogSettings>(*setting.Value());
  for (auto& month : changed->entries) {
    month.generalSettings.standardPremiumPassProductId = variant;
  }
  ASSERT_TRUE(setting.Take(setting.Key(), std::move(changed)));
  // The change is announced by hand after the new value is in, so listeners that read it now find
  // the variant as the standard product.
  setting.OnValueChange.Raise();
  game.journey.Wait(1);
  EXPECT_TRUE(game.journey.IsShown("ZidezadePassEventRewardTrackUIView/closeButton"));
  EXPECT_EQ(game.Get<ZidezadePassEditions>().standard.Product()->Id(), variant);
}

TEST_F(AlmanacEditions, GoToTheNextMonthWhenTheMoneyComesTooLate) {
  Start();
  shop.Store().SetAnswer(StoreAnswer::Named("BuyLater"));
  OpenEditions();
  game.journey.Press("purchaseButton");
  const int june = Almanac().EventId();
  game.clock.Advance(TimeSpan::FromDays(30));
  game.journey.Wait(2);
  // June is settled and cleared before the save. When the delayed purchase comes through after the
  // restart, it has to give premium to the month that runs then.
  Almanac().GrantRewardsAndClearPendingEvent();
  game.SaveNow();
  game.Kill();
  game.wantsGreetings = true;
  game.Start();
  ASSERT_NE(Almanac().EventId(), june);
  EXPECT_TRUE(game.WaitUntil([&] { return Almanac().HasPremium(); }));
}

TEST_F(AlmanacEditions, StayWhatTheyAreInAMonthThatDoesNotSellThem) {
  game.clock.Advance(TimeSpan::FromDays(28));  // July
  Start();
  // This month does not sell the product, yet a grant of it must still be recorded as the variant
  // and not fall back to the standard edition.
  Almanac().GrantPremium(202506, BuyingMoves::Id("seasonpass.goldenticket.more"));
  EXPECT_EQ(Almanac().GetEventData()->pendingEventRewardsData->premiumPassType,
            PremiumPassType::Variant);
}

TEST_F(AlmanacEditions, SayWhereEnergyIsSoldWhatComesWithThem) {
  Start();
  Press("TopBarView/energy/pill");
  game.Shot("editions-energy-gift");
  // The text ends with the same 250 gems that the first test finds in the wallet after buying.
  EXPECT_THAT(game.journey.Label("EnergyTicketUIView/text"), testing::EndsWith("250"));
}

TEST_F(AlmanacEditions, AreNotOfferedWithEnergyInAMonthThatSellsNone) {
  const std::string balance = "Settings/Remote/zidezade-pass-event-balance-catalog-settings.json";
  const std::regex product(R"(com\.duskward\.game\.seasonpass[^"]*)");
  // Every product id is blanked up to its closing quote, which leaves empty strings and valid
  // JSON.
  game.WriteAsset(balance,
                  std::regex_replace(ReadFile("build/assets/" + balance).value(), product, ""));
  Start();
  // The month itself must run; otherwise the missing button below would prove nothing about the
  // products.
  ASSERT_TRUE(Almanac().IsEventInProgress());
  Press("TopBarView/energy/pill");
  EXPECT_FALSE(game.journey.IsShown("ticketButton"));
}

TEST_F(AlmanacEditions, AreShownWhereEnergyIsSold) {
  game.clock.Advance(TimeSpan::FromDays(28));  // July
  Start();
  Press("TopBarView/energy/pill");
  game.Shot("editions-energy");
  Press("ticketButton");
  game.journey.Wait(3);  // the book behind it is shown for the first time
  game.Shot("editions-one");
  Press("purchaseButton");
  ASSERT_TRUE(game.WaitUntil([&] { return Almanac().HasPremium(); }));
  game.journey.Wait(2);
  game.Shot("editions-bought");
}
