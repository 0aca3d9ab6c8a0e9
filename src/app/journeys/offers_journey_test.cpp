/*
 * Follows the bundle offers from their coming to their end: as a popup, as a badge, in the shop
 * and through the purchase. An offer comes either by play, when the board is left, or at once
 * through Force, which goes to the selector of its type. The till sets how the store answers and
 * takes the cards of what was bought. The later tests disturb this path with reloads, kills, clock
 * jumps and a lost connection, and check that each payment is honoured once and that no screen is
 * left hanging.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <random>
#include <set>

#include "app/testing/board_screen_moves.h"
#include "app/testing/buying_moves.h"
#include "app/testing/order_moves.h"
#include "app/testing/shop_moves.h"
#include "board/board_context_data_provider.h"
#include "board/reward_box/reward_inventory_data.h"
#include "board/reward_box/reward_inventory_model.h"
#include "economy/energy/energy.h"
#include "events/almanac/almanac_model.h"
#include "offers/bundle_offer_manager_model.h"
#include "offers/bundle_selectors.h"
#include "offers/bundle_trigger_moment_manager_model.h"
#include "offers/view/bundle_offer_views.h"
#include "persistence/game_context_data.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/shell/device.h"
#include "shop/products/player_iap_tier.h"
#include "toolkit/random.h"
#include "toolkit/view/localization.h"
#include "ui/priority_trigger_manager.h"
#include "ui/view/persistent_ui_view.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

namespace {

constexpr const char* kPopup = "IAPBundleOfferUIView";
constexpr const char* kQuestion = "BundleOneTimeOfferUIView";

class Offers : public testing::Test {
 protected:
  BundleOfferManagerModel& Model() { return game.Get<BundleOfferManagerModel>(); }
  // Keeps the order of ActiveOffers, on which the ElementsAre checks rely.
  std::vector<int> Running() {
    std::vector<int> ids;
    for (const auto* offer : Model().ActiveOffers()) ids.push_back(offer->Info().bundleId);
    return ids;
  }
  void Begin(int quest) {
    shop.StartAfter(quest);
    game.wantsGreetings = true;
  }
  // Opens the board and leaves it again, the moment at which offers come. If an explanation lies
  // over the board it is escaped first, since the board can only be closed when it is on top.
  void LeaveBoard() {
    board.Open();
    journey.Wait(1);
    if (hud.OpenScreens() != "board") hud.Escape();  // it has explained something
    journey.Wait(0.5);
    board.Close();
    journey.Wait(2);
  }
  // Does not wait for the offer's own occasion. Whether it was accepted is not reported here, so a
  // test has to look at Running or at the popup.
  void Force(BundleType type, int bundleId) {
    game.Get<BundleSelectors>().Get(type).TryForceRegisterBundle(bundleId);
    journey.Wait(1.5);
  }
  void ClosePopup() {
    journey.Press(std::string(kPopup) + "/closeButton");
    journey.Wait(0.7);
  }
  std::string Title() { return journey.Label("packNameText"); }

  // Has to be declared first, as the helpers below are all built from it.
  TestGame game;
  Journey& journey = game.journey;
  HudMoves hud{game};
  ShopMoves shop{game};
  BoardScreenMoves board{game};
  BuyingMoves till{game};
};

}  // namespace

TEST_F(Offers, SellWhatAnOrderWaitsForAndItsCardTurnsGreen) {
  Begin(13);
  till.Store().SetAnswer(StoreAnswer::Buy());
  LeaveBoard();
  game.Shot("offer-order");
  ASSERT_TRUE(journey.IsShown(kPopup));
  EXPECT_EQ(Title(), "That order, please");
  const auto wanted = Model().ActiveOffers()[0]->Info().offeredItems.value();
  ASSERT_THAT(wanted, SizeIs(4));
  journey.Press("confirmButton");
  EXPECT_EQ(till.TakeCards(), 5);
  EXPECT_FALSE(journey.IsShown(kPopup));
  EXPECT_THAT(Running(), IsEmpty());
  OrderMoves orders(game);
  board.Open();
  journey.Wait(1);
  const auto isReady = [&] {
    return std::ranges::any_of(orders.Orders(),
                               [](const OrderPtr& order) { return order->IsProgressComplete(); });
  };
  // What was bought still lies in the reward box, and the order counts it only once it is on the
  // board.
  EXPECT_FALSE(isReady());
  // Each press takes something out; the loop ends when the box is empty.
  while (game.Get<RewardInventoryModel>().HasItems()) {
    journey.Press("rewardBox");
    journey.Wait(0.5);
  }
  EXPECT_TRUE(isReady());
  journey.Wait(1);
  game.Shot("offer-order-ready");
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(Offers, AreSeenOnceAndThenWaitAsABadgeAndInTheShop) {
  Begin(14);
  game.Get<GameContextData>().playerIAPTierData->inGameTimeSinceLastPurchase = 3600;
  LeaveBoard();
  game.Shot("offer-festival");
  ASSERT_TRUE(journey.IsShown(kPopup));
  EXPECT_EQ(Title(), "Festival crate");  // Fenn's Big Tidy has brought it along
  ClosePopup();
  game.Shot("offer-badge");
  ASSERT_TRUE(journey.IsShown("OpenIAPBundleBadgeUIView"));
  LeaveBoard();
  // The popup came by itself once; leaving the board again must not bring it back, while the shop
  // still points to the offer.
  EXPECT_FALSE(journey.IsShown(kPopup));
  EXPECT_TRUE(journey.IsShown("openShop/notificationAnim"));

  game.Close();
  // Twenty hours pass with the game closed, and the offer must still be on sale.
  game.clock.Advance(TimeSpan::FromHours(20));
  game.wantsGreetings = false;
  game.Start();
  TownMoves(game).Settle();
  EXPECT_FALSE(journey.IsShown(kPopup));
  shop.Open();
  shop.View().ScrollTo(*journey.Find("cyclicalBundlesContainer").Find("ScrollTarget"));
  journey.Wait(1);
  game.Shot("offer-shop");
  till.Store().SetAnswer(StoreAnswer::Buy());
  shop.Touch(journey.Find("ShopCyclicalBundleUIView/button"));
  EXPECT_EQ(till.TakeCards(), 4);
  // It was the last offer, so its whole section leaves the shop.
  EXPECT_FALSE(journey.IsShown("cyclicalBundlesContainer"));
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(Offers, ShowNoTimeBelowZeroWhenTheyEndInTheBackground) {
  Begin(13);
  Force(BundleType::Raffle, 211);
  ClosePopup();
  journey.Wait(1);
  const Object& badges = game.Get<PersistentUIView>().RightBadgesContainer();
  // No frame is given between the jump and the tap, so the popup opens for an offer whose time is
  // already over, and the remaining time would be negative.
  game.clock.Advance(TimeSpan::FromDays(5));
  journey.Tap(badges.Collect<OpenIAPBundleBadgeUIView>(false).front()->GetObject().WorldCenter());
  EXPECT_THAT(journey.Label("IAPBundleOfferUIView/timerText"), Not(HasSubstr("-")));

  journey.Wait(2);
  board.Open();
  journey.Wait(1);
  hud.Escape();  // it has explained something
  ASSERT_EQ(hud.OpenScreens(), "board");
  // The same jump again, this time behind the board, with the badge read as soon as the board is
  // left.
  game.clock.Advance(TimeSpan::FromDays(5));
  hud.Escape();
  EXPECT_THAT(journey.Label("OpenIAPBundleBadgeUIView/time"), Not(HasSubstr("-")));
}

TEST_F(Offers, AreClosedWhenTheirTimeIsOverBehindTheEndOfTheAlmanac) {
  Begin(13);
  game.Get<ZidezadePassEventModel>().Start();
  Force(BundleType::Raffle, 211);
  ASSERT_TRUE(journey.IsShown(kPopup));
  // The end screen of the event comes while the popup is still open. The comparison below names
  // only that screen, so the popup must have closed underneath it.
  game.Get<ZidezadePassEventModel>().End();
  game.clock.Advance(TimeSpan::FromHours(25));
  journey.Wait(2);
  EXPECT_EQ(hud.OpenScreens(), "zidezade-pass-event-end-ui-view");
}

TEST_F(Offers, TheSecondToolboxFollowsTheNinthQuest) {
  shop.StartAfter(8);
  game.wantsGreetings = true;
  TownMoves(game).EarnCoins(20'000);
  TownMoves town(game);
  town.PayQuest();
  // Paying the ninth quest is not enough; the offer waits until the board is left.
  EXPECT_FALSE(journey.IsShown(kPopup));
  LeaveBoard();
  game.Shot("offer-toolbox");
  ASSERT_TRUE(journey.IsShown(kPopup));
  EXPECT_EQ(Title(), "More tools");
  ClosePopup();
  LeaveBoard();
  EXPECT_FALSE(journey.IsShown(kPopup));
  game.clock.Advance(TimeSpan::FromHours(25));
  journey.Wait(2);
  EXPECT_THAT(Running(), IsEmpty());
  EXPECT_FALSE(journey.IsShown("OpenIAPBundleBadgeUIView/icon"));
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(Offers, LookGoodInBothLanguages) {
  Begin(13);
  // One offer of each kind of look, with the name its picture gets. Shown in two languages, these
  // make twelve popups.
  const struct {
    BundleType type;
    int id;
    const char* name;
  } kAll[] = {
      {BundleType::Raffle, 211, "rain"},      {BundleType::Progression, 212, "toolbox"},
      {BundleType::Raffle, 213, "market"},    {BundleType::UserCategorization, 214, "welcome"},
      {BundleType::LiveOps, 215, "festival"}, {BundleType::Order, 222, "order"}};
  game.WriteAsset("Settings/Remote/live-ops-bundle-settings.json", "{}");
  for (const char* language : {"en", "pt-BR"}) {
    game.Get<LocalizationProvider>().SetCurrentLanguage(language);
    game.Session().Reload();  // as the settings do
    ASSERT_TRUE(game.WaitForReload());
    // Greetings are off only while the reloaded town settles, then on again so that the forced
    // offers may show themselves.
    game.wantsGreetings = false;
    TownMoves(game).Settle();
    game.wantsGreetings = true;
    for (const auto& [type, id, name] : kAll) {
      Force(type, id);
      ASSERT_TRUE(journey.IsShown(kPopup)) << name;
      game.Shot(std::string("offers-") + language + "-" + name);
      ClosePopup();
    }
    game.Shot(std::string("offers-") + language + "-badges");
    shop.Open();
    shop.View().ScrollTo(*journey.Find("cyclicalBundlesContainer").Find("ScrollTarget"));
    journey.Wait(1);
    game.Shot(std::string("offers-") + language + "-shop");
    shop.Close();
    // Lets the offers of this round run out, so that the same ones can come again in the next
    // language.
    game.clock.Advance(TimeSpan::FromHours(25));
    journey.Wait(2);
  }
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(Offers, AskOnceMoreWhereTheyComeOnlyOnce) {
  // With room for a single raffle offer, the second one forced below has to wait for the first to
  // go.
  game.WriteAsset("Settings/Remote/raffle-bundle-settings.json", R"({
      "generalSettings": {"maxBundleAmount": 1, "showOnInitialize": true},
      "raffleBundles": [{"bundleId": 211}, {"bundleId": 213}]})");
  Begin(13);
  Force(BundleType::Raffle, 211);
  Force(BundleType::Raffle, 213);
  game.Shot("offer-once");
  EXPECT_EQ(Title(), "Rainy day");
  ClosePopup();
  game.Shot("offer-question");
  // Escape is no answer: the question stays until one of its buttons is pressed.
  hud.Escape();
  EXPECT_EQ(hud.OpenScreens(), "bundle_popup_one_time_offer");
  journey.Press(std::string(kQuestion) + "/positiveButton");
  journey.Wait(1);
  // Yes leads back to the same offer, so it can be closed and asked about once more. No gives it
  // up, and 213 takes its place.
  EXPECT_EQ(hud.OpenScreens(), "IAPBundleOffer");
  ClosePopup();
  journey.Press(std::string(kQuestion) + "/negativeButton");
  journey.Wait(1);
  EXPECT_EQ(Title(), "Market day");
  EXPECT_THAT(Running(), ElementsAre(213));

  // Bought on its way out: nobody asks any more.
  till.Store().SetAnswer(StoreAnswer::Named("BuyLater"));
  journey.Press("confirmButton");
  game.WaitUntil([&] { return !journey.IsShown("IAPWaitingFeedback"); });
  journey.Wait(1);
  journey.Press("IAPPurchaseErrorPopupUIView/okButton");  // there is no answer yet
  journey.Wait(1);
  // Either is fine here, the popup still open or already gone; only the end below is fixed.
  if (journey.IsShown(kPopup)) ClosePopup();
  // The late delivery ends the offer. Afterwards no screen may be open, so the question has not
  // come, and nothing may wait in the queue.
  EXPECT_TRUE(game.WaitUntil([&] { return Running().empty(); }, 120));
  till.TakeCards();
  EXPECT_EQ(hud.OpenScreens(), "");
  EXPECT_TRUE(game.Get<PriorityTriggerManager>().IsIdle());
}

TEST_F(Offers, ShowAllThatIsInThem) {
  game.WriteAsset("Settings/Remote/iap-settings.json", R"({"values": [
      {"id": "com.duskward.game.bundle.rain", "baseUsdPrice": 2.99, "rewards": [
          {"currencyReward": {"currencyType": 1, "currencyAmount": 100000}},
          {"currencyReward": {"currencyType": 0, "currencyAmount": 100000}},
          {"energyReward": {"amount": 100}}, {"itemReward": {"itemId": 201001, "amount": 1}},
          {"itemReward": {"itemId": 202000, "amount": 1}},
          {"itemReward": {"itemId": 203000, "amount": 1}}]}]})");
  Begin(13);
  Force(BundleType::Raffle, 211);
  // Counts a tile only if it is enabled and its centre lies within the frame, so a present pushed
  // out of the card is missed. Two currencies, energy and three items make the six expected.
  const auto countTiles = [&](const std::string& place) {
    const Rect frame = journey.Find(place).WorldRect();
    return std::ranges::count_if(
        journey.Find(place).Collect<ItemProductUIView>(), [&](const ItemProductUIView* tile) {
          return tile->IsEnabled() && frame.Contains(tile->GetObject().WorldRect().Center());
        });
  };
  EXPECT_EQ(countTiles("IAPBundleOfferUIView/oldLayout"), 6);
  ClosePopup();
  shop.Open();
  EXPECT_EQ(countTiles("ShopCyclicalBundleUIView/card"), 6);
}

TEST_F(Offers, OfWhatTheStoreLacksNeitherStayNorCome) {
  Begin(13);
  Force(BundleType::Raffle, 211);
  ASSERT_THAT(Running(), ElementsAre(211));
  game.Close();
  // Exchanged while the game is closed: 211 was running, and at the next start its product is one
  // the store does not know.
  game.WriteAsset("Settings/Remote/bundle-property-settings.json", R"({"bundleSettings": [
      {"bundleId": 211, "productId": "com.duskward.game.bundle.of_the_next_version"}]})");
  game.wantsGreetings = false;
  game.Start();
  journey.Wait(2);
  EXPECT_THAT(Running(), IsEmpty());
  EXPECT_FALSE(Model().CanRegisterBundleById(211));
  // Forcing must not get round the check either, nor leave anything waiting in the queue.
  Force(BundleType::Raffle, 211);
  EXPECT_THAT(Running(), IsEmpty());
  EXPECT_TRUE(game.Get<PriorityTriggerManager>().IsIdle());
}

TEST_F(Offers, AreNotLostWhenTheGameIsLoadedAnewAsTheyCome) {
  Begin(13);
  // Calls the selector directly, because Force would wait 1.5 seconds and the reload has to hit
  // the offer while it is still coming.
  game.Get<BundleSelectors>().Get(BundleType::Raffle).TryForceRegisterBundle(211);
  game.Session().Reload();
  ASSERT_TRUE(game.WaitForReload());
  EXPECT_THAT(Running(), ElementsAre(211));
}

TEST_F(Offers, GoWithTheStoreAndComeBackWithIt) {
  Begin(13);
  Force(BundleType::Raffle, 211);
  game.Get<Device>().SetReachable(false);
  ASSERT_TRUE(game.WaitUntil([&] { return !journey.IsShown(kPopup); }));
  // Forced without a connection, this one stays unseen, but it is not forgotten: it stands beside
  // 211 once the store is back, even after a reload.
  Force(BundleType::Progression, 212);
  EXPECT_FALSE(journey.IsShown(kPopup));
  EXPECT_TRUE(game.Get<PriorityTriggerManager>().IsIdle());
  game.Session().Reload();
  ASSERT_TRUE(game.WaitForReload());
  EXPECT_THAT(Running(), IsEmpty());
  game.Get<Device>().SetReachable(true);
  journey.Wait(5);
  EXPECT_THAT(Running(), ElementsAre(211, 212));
}

// With any answer of the store, while offers end, the clock jumps and the game is killed.
TEST_F(Offers, ArePaidOnceWithWhatWasSeen) {
  using enum PurchaseFailureReason;
  shop.StartAfter(13);
  // A fixed seed, so that each run draws the same answers and disturbances.
  RandomProvider lot(11);
  std::multiset<int> expected;
  // Reads what purchases have put into the saved reward queue. A multiset ignores the order but
  // keeps duplicates. The data is fetched at each call, since a restart in between replaces it.
  const auto items = [&] {  // not what the mornings bring
    BoardContextData& saved = *game.Get<BoardContextDataProvider>().GetBoardContextData(0);
    const auto& bought = saved.rewardInventoryData.OrNew().queues[RewardSource::IAP];
    return std::multiset<int>(bought.begin(), bought.end());
  };
  expected = items();
  size_t sales = 0;
  for (int purchase = 0; purchase < Rounds(5, 500); ++purchase) {
    SCOPED_TRACE(purchase);
    // The upper end of Range is left out, as its use as an index into answers shows, so this gives
    // 221 or 222.
    Force(BundleType::Order, lot.Range(221, 223));
    CyclicalBundleOfferModel* offer = Model().GetLastOfferActive(BundleType::Order);
    ASSERT_TRUE(offer);
    // Copied before the purchase, because the offer may be gone by the time it is paid.
    const auto seen = offer->Info().offeredItems.value();
    // Three of six answers buy, so about half of the attempts should end in a sale.
    const StoreAnswer answers[] = {StoreAnswer::Buy(),
                                   StoreAnswer::Buy(),
                                   StoreAnswer::Buy(),
                                   StoreAnswer::Named("Nothing"),
                                   StoreAnswer::Refuse(UserCancelled),
                                   StoreAnswer::Refuse(PaymentDeclined)};
    till.Store().SetAnswer(answers[lot.Range(0, std::ssize(answers))]);
    offer->InitiatePurchase();
    // Between 0 and 11 frames pass, so the disturbance meets the purchase at different stages.
    journey.Frames(lot.Range(0, 12));
    // Draws 0 to 4: a kill, a clock jump of up to 30 hours back or 59 ahead, a removed offer, or
    // twice in five just more frames.
    switch (lot.Range(0, 5)) {
      case 0:
        game.Kill();
        till.StartAndOpen();
        break;
      case 1:
        game.clock.Advance(TimeSpan::FromHours(lot.Range(-30, 60)));
        break;
      case 2:
        // Compares the address first, as the offer may have ended meanwhile and must then not be
        // touched.
        if (Model().GetLastOfferActive(BundleType::Order) == offer) Model().ClearOfferModel(*offer);
        break;
      default:
        journey.Frames(lot.Range(0, 60));
    }
    journey.Wait(1);
    ASSERT_TRUE(game.WaitUntil([&] { return till.Store().OpenDeliveries().empty(); }));
    const size_t sold = till.Store().Sales().size();
    ASSERT_LE(sold, sales + 1);
    // What counts is whether the store has sold, not which answer was set. A sale must bring
    // exactly what was seen, an amount of 2 as two entries; without a sale the queue must stay the
    // same.
    if (sold > sales) {
      for (const auto& [id, amount] : seen) {
        for (int i = 0; i < amount; ++i) expected.insert(id);
      }
    }
    sales = sold;
    ASSERT_EQ(items(), expected);
    // Begins anew, so that nothing of this purchase is left on the screen.
    game.SaveNow();
    game.Kill();
    till.StartAndOpen();
    // Clears until none is left and the lookup returns null, so that the next offer starts with an
    // empty place.
    while (auto* left = Model().GetLastOfferActive(BundleType::Order)) {
      Model().ClearOfferModel(*left);
    }
  }
  // Makes sure that enough was really sold. Of 500 attempts about 250 should buy, so a bound of
  // 150 leaves room for chance.
  EXPECT_GT(sales, static_cast<size_t>(Rounds(1, 150)));
}

TEST_F(Offers, GiveGemsWhenNobodyKnowsAnyMoreWhatWasSeen) {
  Begin(13);
  Force(BundleType::Order, 221);
  till.Store().SetAnswer(StoreAnswer::Buy());
  Model().ActiveOffers().at(0)->InitiatePurchase();
  while (till.Store().OpenDeliveries().empty()) journey.Frames(1);
  game.Kill();
  // Deleted only after the kill and before the next start, so the open delivery meets a game that
  // has no memory of the offer.
  std::filesystem::remove_all(game.folder.Path("data/GameSaves"));
  till.StartAndOpen();
  EXPECT_TRUE(game.WaitUntil([&] { return till.Store().OpenDeliveries().empty(); }));
  // The gems there at the beginning, and 60 in place of the goods nobody can name any more.
  EXPECT_EQ(till.Gems(), 50 + 60);
}

// Anything, anywhere, while offers come and the connection comes and goes.
TEST_F(Offers, LeaveNobodyStuck) {
  Begin(13);
  till.Store().SetAnswer(StoreAnswer::Buy());
  // The fixed seed makes a run that got stuck repeatable.
  std::mt19937 chance(6);
  const auto below = [&](int limit) { return static_cast<int>(chance() % limit); };
  for (int action = 0; action < Rounds(500, 10'000); ++action) {
    // Of a hundred draws 55 tap anywhere, 7 escape, 4 switch the connection, 3 move the clock, 6
    // bring an offer, 15 look for certain buttons, and the last 10 only let frames pass.
    const int choice = below(100);
    if (choice < 55) {
      journey.Tap(Vec2(below(1080), below(1920)));
    } else if (choice < 62) {
      hud.Escape();
    } else if (choice < 66) {
      // Reachable in two draws of three.
      game.Get<Device>().SetReachable(below(3) > 0);
    } else if (choice < 69) {
      game.clock.Advance(TimeSpan::FromHours(below(30)));
    } else if (choice < 75) {
      constexpr std::pair<BundleType, int> kOffers[] = {
          {BundleType::Raffle, 211}, {BundleType::Progression, 212}, {BundleType::Order, 221}};
      const auto& [type, id] = kOffers[below(3)];
      game.Get<BundleSelectors>().Get(type).TryForceRegisterBundle(id);
    } else if (choice < 90) {
      // Blind taps would seldom hit these. Each is looked for just before its tap, since the tap
      // before may have closed it.
      for (const char* name : {"confirmButton", "OpenIAPBundleBadgeUIView", "tapCatcher"}) {
        if (journey.IsShown(name)) journey.Tap(journey.Find(name).WorldCenter());
      }
    }
    journey.Frames(below(20));
    if (journey.GetShell().IsPaused()) journey.GetShell().SetPaused(false);
  }
  // The way out is judged with a connection, whatever the last draw left behind.
  game.Get<Device>().SetReachable(true);
  // Up to a hundred rounds of ordinary moves must lead back to a free town; the check after the
  // loop fails with the names of the screens still open.
  for (int i = 0; i < 100 && !TownMoves(game).IsFree(); ++i) {
    TownMoves(game).TapOnward();
    hud.Escape();
    if (journey.IsShown("tapCatcher")) journey.Tap(journey.Find("tapCatcher").WorldCenter());
    journey.Wait(0.5);
  }
  game.Shot("offers-after-all");
  EXPECT_TRUE(TownMoves(game).IsFree()) << hud.OpenScreens();
  // A free town alone is not enough: a new offer must still find its way to the screen.
  Force(BundleType::LiveOps, 215);
  EXPECT_TRUE(journey.IsShown(kPopup));
}
