/*
 * Plays the shop from its first opening to its last card: daily and flash sales, packs and bundles
 * for money, treasures for an ad, and the taps that must not buy anything. Tests set up services
 * and settings first, start the game at some quest through ShopMoves, then buy by finger or by
 * helper and compare card, wallet and reward box. A sale counts as done when the card says \"Sold
 * out\" and the item lies in the reward box. The last test taps at random and asks whether the
 * shop still opens.
 */
#include <gmock/gmock.h>

#include <random>

#include "ads/testing/fake_ads.h"
#include "app/testing/board_screen_moves.h"
#include "app/testing/player/player_finger.h"
#include "app/testing/player/player_kind.h"
#include "app/testing/shop_moves.h"
#include "app/testing/test_game.h"
#include "base/error.h"
#include "board/board.h"
#include "board/reward_box/reward_inventory_model.h"
#include "config/remote_settings.h"
#include "economy/shop/shop_state_provider.h"
#include "liveops/kinds/event_points/gem_prices.h"
#include "liveops/live_ops_manager_model.h"
#include "platform/engine/input/input.h"
#include "platform/engine/input/scroll_area.h"
#include "platform/engine/scene/stage.h"
#include "platform/services/test_store.h"
#include "shop/bundles/daily_bundle_manager_model.h"
#include "shop/sales/daily_sale_model.h"
#include "shop/sales/flash_sale_model.h"
#include "shop/shop.h"
#include "shop/treasure/random_treasure_settings.h"
#include "shop/treasure/random_treasure_trigger_model.h"
#include "toolkit/view/localization.h"
#include "ui/closeable_ui_manager.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

class Shop : public testing::Test {
 protected:
  int Gems() { return game.Get<IWalletsProvider>().CurrentHC(); }
  bool IsInRewardBox(int itemId) { return game.Get<RewardInventoryModel>().ContainsItem(itemId); }
  // To be called before the start, since it only adds an installer. The usual ad service is
  // removed first, and the tests then end an ad themselves with ads.Watch().
  void UseAds() {
    game.installers.services.push_back([this](Scope& services) {
      services.Remove<IAdManager>();
      services.AddExisting<IAdManager>(ads);
    });
  }

  // Leads as far as the question how to pay; the caller presses one of its buttons.
  void AskForNewStock() {
    shop.Touch(journey.Find("FlashSaleView/topBar/twoOptionButton"));
    journey.Wait(0.5);
  }

  // Declared before the game and so destroyed after it, because the game is given this very object
  // as its ad service.
  FakeAds ads;
  TestGame game;
  Journey& journey = game.journey;
  HudMoves hud{game};
  ShopMoves shop{game};
};

struct ClosedStore : IStoreService {
  Task<std::vector<StoreProduct>> Open(std::vector<StoreDefinition>) override {
    throw Error("closed");
    // Not reached, yet needed: co_return makes this a coroutine, so the error travels in the task.
    // Without it the throw would leave the call to Open itself.
    co_return std::vector<StoreProduct>();
  }
  void Purchase(const std::string&) override {}
  void Consume(const std::string&) override {}
  Task<> Restore() override { co_return; }
};

}  // namespace

TEST_F(Shop, HasNoShelfForPacksWhileTheStoreIsClosed) {
  ClosedStore store;
  game.installers.services.push_back([&](Scope& services) {
    services.Remove<IStoreService>();
    services.AddExisting<IStoreService>(store);
  });
  shop.StartAfter(12);
  shop.Open();
  game.Shot("shop-without-packs");
  EXPECT_TRUE(journey.IsShown("DailySaleView"));
  EXPECT_FALSE(journey.IsShown("ShopHardCurrencyView"));
  // The store is local to this test and goes before the fixture's game does, so the game is closed
  // while the store still exists.
  game.Close();
}

TEST_F(Shop, OpensWithTheSixthQuestAndThePlusOfTheGemsLeadsToThePacks) {
  shop.StartAfter(5);
  EXPECT_FALSE(journey.IsShown("openShop"));
  // Asks for more gems than he has before there is a shop. The popup that follows must offer
  // okButton and no way into the shop.
  EXPECT_FALSE(game.Get<IWalletsProvider>().GetHardCurrencyWallet().Spend(1000));
  journey.Wait(0.5);
  EXPECT_FALSE(journey.IsShown("openShopButton"));
  journey.Press("okButton");
  // Pays the sixth quest, with which the shop opens.
  TownMoves(game).EarnCoins(2000);
  TownMoves(game).PayQuest();
  game.Shot("shop-button");
  ASSERT_TRUE(journey.IsShown("openShop"));
  journey.Press("openShop");
  game.Film("shop-opens", 12, 4);
  EXPECT_EQ(hud.OpenScreens(), "shop");
  EXPECT_THAT(shop.View().Shelves().Children(), SizeIs(7));
  EXPECT_FALSE(journey.IsShown("FlashSaleView") || journey.IsShown("DailyBundleSectionView"));
  shop.Close();
  EXPECT_FALSE(game.Get<ShopStateProvider>().IsOpen());
  EXPECT_TRUE(journey.IsShown("openShop"));

  journey.Press("TopBarView/gems/pill");
  journey.Wait(1.5);
  game.Shot("shop-gems");
  // Something must lie under the middle of the last pack's button, so the shelves have really
  // moved to the packs and not just opened at the top.
  EXPECT_TRUE(game.Engine().input.ObjectAt(
      shop.Cards("ShopHardCurrencyView").back()->PurchaseButton().GetObject().WorldCenter()));
  shop.Close();
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(Shop, OpensWithoutAPackThatCannotBeShown) {
  const auto pack = [](const std::string& name, const std::string& pays) {
    return fmt::format(R"({{"id": "com.duskward.game.hardcurrency.{}", "baseUsdPrice": 1.99,
                            "consumable": true, "rewards": [{}]}})",
                       name, pays);
  };
  const std::string gems = R"({"currencyReward": {"currencyType": 1, "currencyAmount": 80}})";
  // Four packs and one good one among them: the first has no picture, jar pays nothing, and bucket
  // pays energy besides its gems. Each of these must cost its own card and not the whole shop.
  game.WriteAsset("Settings/Remote/iap-settings.json",
                  fmt::format(R"({{"values": [{}, {}, {}, {}]}})", pack("without_picture", gems),
                              pack("pocketful", gems), pack("jar", ""),
                              pack("bucket", gems + R"(, {"energyReward": {"amount": 50}})")));
  shop.StartAfter(6);
  shop.Open();
  EXPECT_EQ(hud.OpenScreens(), "shop");
  const auto cards = shop.Cards("ShopHardCurrencyView");
  ASSERT_THAT(cards, SizeIs(1));
  EXPECT_EQ(cards[0]->itemId, "com.duskward.game.hardcurrency.pocketful");
}

TEST_F(Shop, SellsEachThingOfTheDayOnceByFinger) {
  shop.StartAfter(12);
  shop.Earn(20'000, 100);
  shop.Open();
  game.Shot("shop-top");
  auto cards = shop.Cards("DailySaleView");
  ASSERT_THAT(cards, SizeIs(9));
  const std::string bought = cards[0]->itemId;
  journey.Wait(0.5);  // he reads the price
  journey.Tap(cards[0]->PurchaseButton().GetObject().WorldCenter());
  game.Film("shop-flies", 12, 4);
  // The sold thing keeps its place while its reward flies and even when the shop is opened again,
  // so a second tap cannot meet another item.
  EXPECT_EQ(cards[0]->itemId, bought) << "it stays under the finger";
  // The shelves are first moved down to the packs, so that opening at the daily sale has to bring
  // them back to the top.
  shop.View().ScrollTo(journey.Find("ShopHardCurrencyView/ScrollTarget"));
  journey.Wait(1);
  shop.Close();
  game.Get<IShopModel>().Open(ShopSection::DailySale);
  EXPECT_EQ(journey.Find("ShopView/scroll").Get<ScrollArea>()->Position(), Vec2());
  shop.Close();
  shop.Open();
  game.Shot("shop-again");
  EXPECT_EQ(cards[0]->itemId, bought);
  for (CardItemPurchaseView* card : cards) {
    const int itemId = std::stoi(card->itemId);
    // The first card was already bought by finger above; the others are bought by the helper.
    if (card != cards[0]) shop.Buy(*card);
    EXPECT_EQ(shop.TextOf(*card), "Sold out");
    EXPECT_TRUE(IsInRewardBox(itemId));
  }
  journey.Wait(1);
  game.Shot("shop-sold-out");
  // What is left when each of the nine was paid exactly once. A thing charged twice or not at all
  // would change one of the two sums.
  EXPECT_EQ(Gems(), 148);
  EXPECT_EQ(hud.Counter("coins"), "1,803");

  game.Close();
  // The day changes while the game is closed, so the new sale has to be noticed at the start. One
  // look into the shop then takes the mark off the button.
  game.clock.Advance(TimeSpan::FromDays(1));
  game.Start();
  journey.Wait(3);  // until it has become light
  EXPECT_TRUE(journey.IsShown("openShop/notificationAnim"));
  EXPECT_TRUE(game.Get<DailySaleModel>().NoItemsPurchased());
  shop.Open();
  shop.Close();
  EXPECT_FALSE(journey.IsShown("openShop/notificationAnim"));
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(Shop, GivesAwayWhatIsFreeAndTakesAnAdWhereAnAdWillDo) {
  // Both entries name five gems and differ in costType. The first must ask for nothing and the
  // second must be content with an ad, so the gems at the end are those of the beginning.
  game.WriteAsset("Settings/Remote/daily-sale-settings.json", R"({"dailySaleItems": [
      {"id": 101003, "currencyReward": {"currencyType": 1, "currencyAmount": 5}, "costType": "Free"},
      {"id": 104003, "currencyReward": {"currencyType": 1, "currencyAmount": 5},
       "costType": "CurrencyOrAd"}]})");
  UseAds();
  shop.StartAfter(12);
  shop.Open();
  const int gems = Gems();
  const auto cards = shop.Cards("DailySaleView");
  ASSERT_THAT(cards, SizeIs(2));
  shop.Buy(*cards[0]);
  EXPECT_TRUE(IsInRewardBox(101003));
  shop.Buy(*cards[1]);
  // Buy() only begins it; the item is expected once the ad has been watched.
  ads.Watch();
  EXPECT_TRUE(IsInRewardBox(104003));
  EXPECT_EQ(Gems(), gems);
}

TEST_F(Shop, SellsNoBundleWithSomethingThatItCannotPay) {
  // One bundle pays event points, the other an item that does not exist next to energy that does.
  // A single reward that cannot be paid is enough to hold back the whole bundle, so the section
  // has nothing left to sell.
  game.WriteAsset("Settings/Remote/iap-settings.json", R"({"values": [
      {"id": "com.duskward.game.bundle.tools", "baseUsdPrice": 3.99, "rewards": [
          {"genericLiveOpsReward": {"eventPointsReward": {"amount": 5}}}]},
      {"id": "com.duskward.game.bundle.lunch", "baseUsdPrice": 1.99, "rewards": [
          {"itemReward": {"itemId": 999999, "amount": 1}}, {"energyReward": {"amount": 50}}]}]})");
  shop.StartAfter(12);
  // Kept from before the shop opens, to compare with the errors after it.
  const std::vector<std::string> told = game.Errors();
  EXPECT_THAT(told, Contains(HasSubstr("bundle.lunch cannot pay")));
  shop.Open();
  EXPECT_TRUE(journey.IsShown("DailyBundleSectionView/soldOut"));
  EXPECT_EQ(game.Errors(), told);  // not each time that somebody looks
}

TEST_F(Shop, ThreeTreasuresFitOnItsShelf) {
  shop.StartAfter(12);
  auto& setting = game.Get<RemoteSettings>().Get<RandomTreasureSettings>("randomRewardsSettings");
  // A copy is changed and then handed over under the same key, so whoever holds the old settings
  // keeps them unchanged. ForceShow() comes after that, because the treasure has to be made with
  // three slots.
  auto three = std::make_shared<RandomTreasureSettings>(*setting.Value());
  three->rewardChance.defaultRewards.slots = 3;
  ASSERT_TRUE(setting.Take(setting.Key(), std::move(three)));
  game.Get<RandomTreasureTriggerModel>().ForceShow();
  shop.Open();
  const auto cards = shop.Cards("RandomTreasureRewardView");
  ASSERT_THAT(cards, SizeIs(3));
  // The right edge of each card must be within the screen, or the third would be cut off.
  for (const auto* card : cards) EXPECT_LE(card->GetObject().WorldRect().Right(), kScreenSize.x);
}

TEST_F(Shop, SellsNothingThatHangsBehindItsAwningItsSignOrItsCross) {
  shop.StartAfter(12);
  shop.Earn(20'000, 100);
  shop.Open();
  auto& shelves = *journey.Find("ShopView/scroll").Get<ScrollArea>();
  const Vec2 sign = journey.Find("ShopView/title").WorldCenter();
  const Rect cross = journey.Find("ShopView/closeButton").WorldRect();
  const float awning = journey.Find("awning").WorldRect().Bottom();
  // Each place is paired with the index of the card that is moved behind it. The third lies to the
  // left of the cross, at its height.
  const std::pair<Vec2, int> places[] = {// and what comes behind them
                                         {sign, 4},
                                         {{sign.x, awning - 30}, 4},
                                         {{cross.Left() - 30, cross.Center().y}, 5}};
  for (const auto& [place, goods] : places) {
    const CardItemPurchaseView& card = *shop.Cards("DailySaleView")[goods];
    const Object& price = card.PurchaseButton().GetObject();
    // Moves the shelves by just the distance that brings the price to the place: from 900 to 200
    // is 700.
    shelves.ScrollBy(price.WorldCenter() - place);
    journey.Wait(1);
    game.Shot(fmt::format("shop-hides-{}", place.y));
    // Makes sure that the button really lies there; otherwise a tap that buys nothing would prove
    // nothing.
    ASSERT_TRUE(price.WorldRect().Contains(place));
    journey.Tap(place);
    journey.Wait(0.5);
    EXPECT_EQ(shop.TextOf(card), "1 left");
    const float before = shelves.Position().y;
    // The cover stops taps from reaching the goods but must let the shelves move: a drag down
    // raises the position and the wheel lowers it again.
    journey.Drag(place, place + Vec2{0, 200});
    const float drawn = shelves.Position().y;
    EXPECT_GT(drawn, before) << "it may be drawn down from there";
    game.Engine().input.Wheel(place, -1);
    EXPECT_LT(shelves.Position().y, drawn) << "and turned up";
  }
  CardItemPurchaseView& card = *shop.Cards("DailySaleView")[4];
  // The same card sells once it can be seen, so it was the cover that kept it from being sold.
  shop.Buy(card);
  EXPECT_EQ(shop.TextOf(card), "Sold out");
}

// Else the shelves glide to it. Whoever stops them there buys nothing, either.
TEST_F(Shop, SellsOnlyWhatCanBeSeen) {
  shop.StartAfter(12);
  shop.Earn(20'000, 100);
  shop.Open();
  const Input& input = game.Engine().input;
  auto& shelves = *journey.Find("ShopView/scroll").Get<ScrollArea>();
  // A point counts as seen when the foremost object there belongs to what is asked about. Where
  // nothing is found it does not.
  const auto isSeen = [&](const Object& shown, Vec2 at) {
    const Object* front = input.ObjectAt(at);
    return front && front->IsBelow(shown);
  };
  // Looks at four points, 0.4 of the size away from the middle, so a little inside the edges. For
  // a thing of 100 by 100 they lie 40 to each side. The answer is 0 to 4.
  const auto cornersSeen = [&](const CardItemPurchaseView& card) {
    const Rect thing = card.FindPart("itemContainer").WorldRect();
    int seen = 0;
    for (const Vec2 corner : {Vec2{-1, -1}, Vec2{1, -1}, Vec2{-1, 1}, Vec2{1, 1}}) {
      seen += isSeen(shelves.GetObject(), thing.Center() + thing.Size() * 0.4f * corner);
    }
    return seen;
  };
  for (const size_t good : {1, 2, 3, 5}) {
    SCOPED_TRACE(good);
    CardItemPurchaseView& card = *shop.Cards("DailySaleView")[good];
    const Object& price = card.PurchaseButton().GetObject();
    // Behind the sign, the awning or the cross, with its price below.
    while (isSeen(price, price.WorldCenter() - Vec2{0, 20})) shelves.ScrollBy({0, 10});
    // The loop ends when a point 20 above the middle of the price is covered. Turning back by 20
    // frees the price again, while the thing above it stays mostly hidden.
    shelves.ScrollBy({0, -20});
    journey.Wait(1.5);
    game.Shot(fmt::format("shop-hidden-{}", good));
    // Fewer than two corners may be seen, or the tap below would be an ordinary purchase.
    ASSERT_LT(cornersSeen(card), 2);
    journey.Tap(price.WorldCenter());
    if (good == 1) game.Film("shop-glides", 8, 4);
    // Two more taps fall into the glide. They may stop the shelves, but must not buy.
    if (good == 2) {
      journey.Tap(price.WorldCenter());
      journey.Tap(price.WorldCenter());
    }
    journey.Wait(1);
    game.Shot(fmt::format("shop-shown-{}", good));
    // After a second the whole thing is in view and still unsold; only the next tap pays.
    EXPECT_EQ(cornersSeen(card), 4);
    EXPECT_EQ(shop.TextOf(card), "1 left");
    journey.Tap(price.WorldCenter());
    journey.Wait(0.5);
    EXPECT_EQ(shop.TextOf(card), "Sold out");
  }
}

TEST_F(Shop, SaysWhatIsMissingAndSellsNothingThen) {
  shop.StartAfter(12);
  // Has to succeed, for with gems left the second card might really be sold.
  ASSERT_TRUE(game.Get<IWalletsProvider>().GetHardCurrencyWallet().Spend(Gems()));
  shop.Open();
  for (const size_t place : {2, 1}) {  // for coins, for gems
    CardItemPurchaseView& wanted = *shop.Cards("DailySaleView")[place];
    shop.Buy(wanted);
    journey.Wait(0.3);
    game.Shot("shop-lacks-" + std::to_string(place));
    EXPECT_EQ(shop.TextOf(wanted), "1 left");
    // The card and the reward box are asked separately, so an item given without payment would
    // show.
    EXPECT_FALSE(IsInRewardBox(std::stoi(wanted.itemId)));
  }
  journey.Wait(1);  // he is led to the packs
  EXPECT_TRUE(game.Engine().input.ObjectAt(
      shop.Cards("ShopHardCurrencyView").back()->PurchaseButton().GetObject().WorldCenter()));
  EXPECT_THAT(game.Errors(), IsEmpty());
}

// Half of what they cost in gems, as the badge of the card says.
TEST_F(Shop, ThingsForGemsPayPointsOfTheBigTidy) {
  shop.StartAfter(12);
  shop.Earn(0, 100);
  shop.Open();
  const LiveOpsModel& tidy = *game.Get<LiveOpsManagerModel>().RunningLiveOps().front();
  int bought = 0;
  for (CardItemPurchaseView* card : shop.Cards("FlashSaleView")) {
    const auto* price = game.Get<FlashSaleModel>().GetCurrencyPrice(std::stoi(card->itemId));
    // Things for coins pay no points here and are passed over.
    if (price->currencyType != CurrencyType::Hard) continue;
    const int points = tidy.CurrentPoints();
    shop.Buy(*card);
    if (bought++ == 0) game.Film("shop-points", 12, 4);
    // The half is rounded down by the integer division: 8 gems give 4 points and 9 give 4 as well.
    EXPECT_EQ(tidy.CurrentPoints(), points + price->currencyAmount / 2);
  }
  // Which cards cost gems depends on the stock, so at least two are demanded, or the loop might
  // have checked nothing.
  EXPECT_GE(bought, 2);
  EXPECT_EQ(game.Get<ILiveOpsGemPrices>().PriceOfItem(101003), 4);  // a bubble with a hammer
  EXPECT_EQ(game.Get<ILiveOpsGemPrices>().PriceOfItem(7), std::nullopt);
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(Shop, NewStockLandsAndCostsMoreEachTime) {
  shop.StartAfter(12);
  shop.Earn(9000, 100);
  shop.Open();
  ASSERT_THAT(shop.Cards("FlashSaleView"), SizeIs(6));
  // The old stock is sold out first, so that \"1 left\" further down can only come from new goods.
  for (CardItemPurchaseView* card : shop.Cards("FlashSaleView")) {
    const int itemId = std::stoi(card->itemId);
    shop.Buy(*card);
    EXPECT_EQ(shop.TextOf(*card), "Sold out");
    EXPECT_TRUE(IsInRewardBox(itemId));
  }
  const int gems = Gems();
  AskForNewStock();
  const Vec2 forGems = journey.Find("RefreshSaleView/currencyButton").WorldCenter();
  journey.Wait(1.4);
  journey.Tap(forGems);
  // The second tap follows at once and must not be charged: the gems fall by 10, once.
  journey.Tap(forGems);
  game.Film("shop-new-stock", 12, 5);
  EXPECT_EQ(Gems(), gems - 10);
  journey.Wait(1);
  game.Shot("shop-flash");
  for (CardItemPurchaseView* card : shop.Cards("FlashSaleView")) {
    EXPECT_EQ(shop.TextOf(*card), "1 left");
  }
  AskForNewStock();
  journey.Press("RefreshSaleView/currencyButton");
  // The second time costs 15, which makes 25 together with the first 10.
  EXPECT_EQ(Gems(), gems - 25);
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(Shop, SellsPacksAndTwoOfEachBundleForRealMoney) {
  shop.StartAfter(12);
  game.Get<TestStore>().SetAnswer(StoreAnswer::Buy());
  const auto takeCards = [&] {
    // A purchase may bring several cards, so it goes on until none has come for two seconds.
    while (game.WaitUntil([&] { return journey.IsShown("EarnedItemView"); }, 2)) {
      journey.Wait(1);
      journey.Press("tapCatcher");
      journey.Wait(0.5);
    }
  };
  shop.Open();
  const int gems = Gems();
  shop.Buy(*shop.Cards("ShopHardCurrencyView")[0]);
  takeCards();
  EXPECT_EQ(Gems(), gems + 80);
  game.Shot("shop-packs");
  const auto buyTwo = [&] {
    // Each bundle can be bought twice, and the same button then belongs to the next one.
    for (int left = 2; left > 0; --left) {
      shop.Touch(journey.Find("ShopDailyBundleUIView/button"));
      takeCards();
      game.Shot("shop-bundles");
    }
  };
  buyTwo();
  // The 80 of the pack and 60 from each of the two bundles, so 200 more than at the start.
  EXPECT_EQ(Gems(), gems + 80 + 2 * 60);
  const auto& bundles = game.Get<DailyBundleManagerModel>();
  // The first is used up after two and \"Tool bag\" takes its place. Two of that one empty the
  // section.
  EXPECT_FALSE(bundles.IsBundleActive(bundles.DailyBundles()[0].settings.bundleId));
  EXPECT_EQ(journey.Label("ShopDailyBundleUIView/bundleName"), "Tool bag");
  EXPECT_FALSE(journey.IsShown("DailyBundleSectionView/soldOut"));
  buyTwo();
  EXPECT_TRUE(journey.IsShown("DailyBundleSectionView/soldOut"));
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(Shop, SpeaksPortuguese) {
  shop.StartAfter(12);
  // Set in the running game and not through the settings screen, so the shop is built in the new
  // language without a reload.
  game.Get<LocalizationProvider>().SetCurrentLanguage("pt-BR");
  shop.Open();
  game.Shot("shop-pt-1");
  for (const char* section : {"FlashSaleView", "DailyBundleSectionView", "ShopHardCurrencyView"}) {
    // Each section has its own target to scroll to, so each gets a picture of its own.
    shop.View().ScrollTo(journey.Find(std::string(section) + "/ScrollTarget"));
    journey.Wait(1);
    game.Shot(std::string("shop-pt-") + section);
  }
  EXPECT_EQ(journey.Label("ShopView/title"), "Loja da Toast, 24 horas");
}

TEST_F(Shop, ThreeTreasuresComeForAnAdEachAndThenToastRests) {
  UseAds();
  shop.StartAfter(12);
  const auto isGolden = [&] { return journey.IsShown("openShop/goldenButton"); };
  // Waits until the button turns golden or the given seconds have passed, and tells which. Gold
  // that is already there is reported without waiting.
  const auto waitForGold = [&](double longest) {
    PlayerFinger patience(journey, kCarefulPlayer, [] {});  // minutes pass in few frames
    while (!isGolden() && patience.SecondsPassed() < longest) patience.Wait(1);
    return isGolden();
  };
  // No treasure may come in the first 470 seconds; the first has to follow within 725 more.
  EXPECT_FALSE(waitForGold(470));
  for (int treasure = 1; treasure <= 3; ++treasure) {
    ASSERT_TRUE(waitForGold(725)) << treasure;
    game.Shot("shop-golden-button");
    shop.Open();
    game.Shot("shop-treasure");
    EXPECT_EQ(shop.View().Shelves().Children().front()->name, "RandomTreasureRewardView");
    const auto cards = shop.Cards("RandomTreasureRewardView");
    ASSERT_THAT(cards, SizeIs(2));
    const int itemId = std::stoi(cards[0]->itemId);
    const int gems = Gems();
    shop.Buy(*cards[0]);
    ads.Watch();
    journey.Wait(1);
    // A treasure holds either an item or gems, so one of the two must have grown.
    EXPECT_TRUE(IsInRewardBox(itemId) || Gems() > gems);
    // One of the two cards is all he gets: the shelf goes with the first choice, and the gold
    // leaves the button.
    EXPECT_FALSE(journey.IsShown("RandomTreasureRewardView"));
    shop.Close();
    EXPECT_FALSE(isGolden());
    // A restart after each treasure, so the count of three has to be kept in the save.
    game.Close();
    game.Start();
    journey.Wait(3);  // until it has become light
  }
  // Seven hours and the wait of some twelve minutes are still too short. With one hour more the
  // next treasure must come within 725 seconds.
  game.clock.Advance(TimeSpan::FromHours(7));
  EXPECT_FALSE(waitForGold(725));
  game.clock.Advance(TimeSpan::FromHours(1));
  EXPECT_TRUE(waitForGold(725));
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(Shop, TellsItsNewsOnceATreasureIsGone) {
  shop.StartAfter(12);
  const auto& treasure = game.Get<RandomTreasureTriggerModel>();
  // The events are raised by hand. While a treasure waits, the shop's other news are held back;
  // when its time has run out they are told without being asked for again.
  treasure.OnTreasureGenerated.Raise();
  game.Get<IShopModel>().TellNews();
  EXPECT_FALSE(journey.IsShown("openShop/notificationAnim"));
  treasure.OnInteractionTimeExpired.Raise();
  EXPECT_TRUE(journey.IsShown("openShop/notificationAnim"));
}

TEST_F(Shop, AsksHowNewStockShallBePaidWhereAnAdWillDoToo) {
  UseAds();
  shop.StartAfter(12);
  shop.Open();
  for (int timesADay = 2; timesADay > 0; --timesADay) {
    // A copy, since auto drops a reference; it keeps the old stock for the comparison after the
    // ad.
    const auto stock = game.Get<FlashSaleModel>().FlashSaleItemStock();
    AskForNewStock();
    game.Shot("shop-refresh");
    EXPECT_EQ(hud.OpenScreens(), "shop RefreshSaleView");
    journey.Press("RefreshSaleView/adButton");
    ads.Watch();
    journey.Wait(1);
    EXPECT_NE(game.Get<FlashSaleModel>().FlashSaleItemStock(), stock);
  }
  // Two ads are accepted, and then the button with a price takes over.
  EXPECT_TRUE(journey.IsShown("FlashSaleView/topBar/dynamicCostButton"));
  EXPECT_THAT(game.Errors(), IsEmpty());
}

// Anything, anywhere, with the shop open and closed.
TEST_F(Shop, IsNeverStuck) {
  shop.StartAfter(12);
  shop.Earn(100'000, 1000);
  game.Get<TestStore>().SetAnswer(StoreAnswer::Buy());
  // The standard fixes what this generator yields for a seed, so the draws are the same on each
  // machine.
  std::mt19937 chance(5);
  const auto below = [&](int limit) { return static_cast<int>(chance() % limit); };
  const auto somewhere = [&] { return Vec2(below(1080), below(1920)); };
  for (int action = 0; action < Rounds(600, 10'000); ++action) {
    // Out of 100: 60 taps, 15 drags, 5 Escapes, 3 jumps of up to 7 hours, then 7 for opening the
    // shop and 3 for taking a card. Without an openShop button those 7 go to the card as well.
    // From 93 on only frames pass.
    const int choice = below(100);
    if (choice < 60) {
      journey.Tap(somewhere());
    } else if (choice < 75) {
      journey.Drag(somewhere(), somewhere(), 0.1);
    } else if (choice < 80) {
      hud.Escape();
    } else if (choice < 83) {
      game.clock.Advance(TimeSpan::FromHours(below(8)));
    } else if (choice < 90 && journey.IsShown("openShop")) {
      game.Engine().input.ObjectAt(journey.Find("openShop").WorldCenter());
      journey.Tap(journey.Find("openShop").WorldCenter());
    } else if (choice < 93 && journey.IsShown("tapCatcher")) {
      journey.Tap(journey.Find("tapCatcher").WorldCenter());
    }
    // May be zero, so that two actions can fall into the same frame.
    journey.Frames(below(20));
    if (journey.GetShell().IsPaused()) journey.GetShell().SetPaused(false);
  }
  // Clears away what the last actions have left open, for at most 60 rounds of half a second. If
  // the town is still not free then, opening the shop below will show it.
  for (int i = 0; i < 60 && !TownMoves(game).IsFree(); ++i) {
    TownMoves(game).TapOnward();
    hud.Escape();
    if (journey.IsShown("tapCatcher")) journey.Tap(journey.Find("tapCatcher").WorldCenter());
    journey.Wait(0.5);
  }
  game.Shot("shop-after-all");
  shop.Open();
  EXPECT_EQ(hud.OpenScreens(), "shop");
  EXPECT_THAT(game.Errors(), IsEmpty());
}
