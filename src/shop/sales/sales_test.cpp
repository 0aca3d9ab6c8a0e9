/*
 * Tests the daily sale, the flash sale and its paid restocks with the built-in settings, beside a
 * board with orders. TestSales adds the sale models to the map of a test board; a test may change
 * settings first, then calls Start, then buys, restocks or moves the clock with purse.Pass.
 * Results are read from the stock, the purse, the reward box and the analytics events. Where the
 * game is closed in between, a second TestSales is built from the save that Close returns. The
 * last test checks the level downgrade alone, without a shop.
 */
#include <gmock/gmock.h>

#include "ads/ad_source.h"
#include "ads/user_ad_override.h"
#include "base/json.h"
#include "board/active_board.h"
#include "orders/special/special_orders_notifier_model.h"
#include "orders/testing/test_orders.h"
#include "shop/sales/daily_sale_model.h"
#include "shop/sales/flash_sale_model.h"
#include "shop/sales/flash_sale_stock_factory.h"

namespace {

using testing::AllOf;
using testing::Each;
using testing::ElementsAre;
using testing::SizeIs;

// The first two things of the daily sale. The first costs no gems and the second costs 2, which
// the sums in the tests below rely on.
constexpr int kFlatBattery = 902001;
constexpr int kPiggyBank = 901003;

// Gives no overrides for generators and energy, and hands back the default settings for restock
// ads, so a test sets the ad limit through the refresh settings.
struct AdProfile : IUserAdOverrideManagerModel {
  void Initialize() override {}
  UserAdOverrideProfile UserAdOverride() const override { return UserAdOverrideProfile::Default; }
  bool IsUserProfileDefined() const override { return true; }
  const SourceAdSettings* GetSourceAdOverriddenSettings(
      const SourceAdQuantitySettings&) const override {
    return nullptr;
  }
  const EnergyAdSettings* GetEnergyAdOverriddenSettings(
      const EnergyAdQuantitySettings&) const override {
    return nullptr;
  }
  const SaleRefreshAdSettings* GetSaleRefreshAdOverriddenSettings(
      const SaleRefreshAdQuantitySettings& settings) const override {
    return settings.defaultAdSettings ? &*settings.defaultAdSettings : nullptr;
  }
};

// A shop with the game's prices, beside the real board and its orders.
struct TestSales {
  // Only registers things; nothing is started yet, so a test can still change settings before the
  // first stock is drawn.
  explicit TestSales(BoardSave from = {}) : orders(std::move(from)) {
    TestBoard& board = orders.board;
    board.AddBuiltInSettings<DailySaleSettings>("daily-sale-settings");
    board.AddBuiltInSettings<FlashSaleSettings>("flash-sale-settings");
    board.AddBuiltInSettings<FlashSalePricesCatalogSettings>("flash-sale-price-settings");
    board.AddBuiltInSettings<FlashSaleRefreshSettings>("flash-sale-refresh-settings");
    board.AddSettings(MakeCatalog(TestCatalog::MainBoard()));
    // The board's own ad manager has to go first, so that the models get the one of the purse,
    // whose ads a test plays with Watch.
    board.map.Remove<IAdManager>();
    board.map.AddExisting<IAdManager>(purse.ads);
    board.map.Add<AdProfile>().As<IUserAdOverrideManagerModel>();
    ShopData& data = board.save.shopData.OrNew();
    board.map.Add<SaleCounter>();
    board.map.Add<DailySaleModel>().WithExisting(data.dailyShopData);
    board.map.Add<FlashSaleStockFactory>();
    board.map.Add<FlashSaleRefresher>().WithExisting(data.flashShopData);
    board.map.Add<FlashSaleModel>().WithExisting(data.flashShopData);
  }

  // The orders and the board come first, because the flash sale chooses its stock from them.
  void Start() {
    orders.Start();
    Daily().Initialize();
    Flash().Initialize();
  }
  DailySaleModel& Daily() { return orders.Get<DailySaleModel>(); }
  FlashSaleModel& Flash() { return orders.Get<FlashSaleModel>(); }
  FlashSaleRefresher& Refresher() { return Flash().Refresher(); }
  void EarnGems(int gems) { purse.Gems().EarnSilent(gems, CurrencyEarnSource::Unknown); }
  int Price() { return Refresher().RefreshCurrencyCost().Value(); }
  // The item must be in the daily sale, as its price is dereferenced unchecked. The purchase is
  // given the price that the player has seen.
  bool BuyDaily(int itemId) {
    return Daily().PurchaseByCurrency(itemId, Shown(*Daily().GetCurrencyPrice(itemId)));
  }
  static CurrencyInfo Shown(const CurrencyRewardSettings& price) {
    return {price.currencyAmount, price.currencyType, price.mapId};
  }
  std::vector<int> AmountsOfDay() {
    std::vector<int> amounts;
    for (const ItemPurchaseData& item : Daily().SaleItemStock()) amounts.push_back(item.amount);
    return amounts;
  }

  TestOrders orders;
  // Declared after `orders`, since members are initialised in this order and this one refers into
  // it.
  TestPurse& purse = orders.board.purse;
};

// Each test gets a shop of its own, which it has to start itself.
struct Sales : testing::Test, TestSales {};

}  // namespace

TEST_F(Sales, NewStockIsDearerEachTimeUntilMidnight) {
  Start();
  EarnGems(500);
  std::vector<int> prices;
  for (int i = 0; i < 5; ++i) {
    prices.push_back(Price());
    EXPECT_TRUE(Refresher().RefreshByCurrency(Refresher().RefreshCurrencyCost().Info()));
  }
  // The prices match 10 times 1.5 for each payment: 22.5, 33.75 and 50.625 become 22, 34 and 51.
  // Rounding after every step would give 33 instead of 34, so the growth is reckoned from the
  // unrounded price.
  EXPECT_THAT(prices, ElementsAre(10, 15, 22, 34, 51));
  // The purse begins with 50 gems, and 10 + 15 + 22 + 34 + 51 makes 132.
  EXPECT_EQ(purse.Gems().Current(), 50 + 500 - 132);
  purse.Pass(Refresher().CostResetTimeLeft() + TimeSpan::FromSeconds(1));
  EXPECT_EQ(Price(), 10);
  EXPECT_TRUE(Refresher().RefreshByCurrency(Refresher().RefreshCurrencyCost().Info()));
  Refresher().ResetPrice();
  purse.Pass(TimeSpan::FromSeconds(1));
  EXPECT_EQ(Price(), 10);
  EXPECT_TRUE(purse.Gems().Spend(purse.Gems().Current()));
  // A copy, so that the comparison below would notice a restock that was not paid for.
  const auto stock = Flash().FlashSaleItemStock();
  EXPECT_FALSE(Refresher().RefreshByCurrency(Refresher().RefreshCurrencyCost().Info()));
  EXPECT_EQ(Flash().FlashSaleItemStock(), stock);
}

TEST_F(Sales, AreReportedBeforeWhatTheyHaveCost) {
  Start();
  EarnGems(500);
  purse.Coins().EarnSilent(10'000, CurrencyEarnSource::Unknown);
  const auto firstReports = [this] {
    std::vector<std::string> names;
    // Takes the log and leaves it empty, so each call sees only the events since the last one. Of
    // these it keeps the first word of the first two.
    for (const std::string& line : std::exchange(purse.analytics.events, {})) {
      if (names.size() < 2) names.push_back(line.substr(0, line.find(' ')));
    }
    return names;
  };
  // Drops whatever was logged before the first purchase.
  firstReports();
  EXPECT_TRUE(BuyDaily(kPiggyBank));
  EXPECT_THAT(firstReports(), ElementsAre("bought_daily_item", "transaction_hc"));
  const int itemId = Flash().FlashSaleItemStock()[0].id;
  EXPECT_TRUE(Flash().PurchaseByCurrency(itemId, Shown(*Flash().GetCurrencyPrice(itemId))));
  EXPECT_THAT(firstReports(), ElementsAre("bought_item", "transaction_sc"));
  EXPECT_TRUE(Refresher().RefreshByCurrency(Refresher().RefreshCurrencyCost().Info()));
  EXPECT_THAT(firstReports(), ElementsAre("click_refresh_shop", "transaction_hc"));
}

TEST_F(Sales, ForgetMarkedFamiliesAtMidnight) {
  Start();
  const auto& marked = orders.board.save.shopData->flashShopData.markedItemFamilies;
  Flash().MarkItemFamily(101);
  EXPECT_THAT(marked, ElementsAre(101));
  // A whole day contains a midnight, whatever hour the clock starts at.
  purse.Pass(TimeSpan::FromDays(1));
  EXPECT_THAT(marked, testing::IsEmpty());
}

TEST_F(Sales, NewStockComesByItselfEverySixHoursButNotOnTheBoardOfAnEvent) {
  orders.board.AddEventBoard(7, {5, 5});
  Start();
  int restocks = 0;
  const auto listening = Flash().OnFlashSaleItemsUpdated.Subscribe([&] { ++restocks; });
  purse.Pass(TimeSpan::FromHours(5));
  EXPECT_EQ(restocks, 0);
  // 5 + 2 hours pass the six-hour mark once.
  purse.Pass(TimeSpan::FromHours(2));
  EXPECT_EQ(restocks, 1);
  orders.Get<IBoardChangeModel>().TryChangeBoard(7);
  // Another seven hours make a restock due, but it is held back while the event's board is open
  // and comes on the return to board 0.
  purse.Pass(TimeSpan::FromHours(7));
  EXPECT_EQ(restocks, 1);
  orders.Get<IBoardChangeModel>().TryChangeBoard(0);
  EXPECT_EQ(restocks, 2);
  // A completed special order renews the stock at once, without any time passing.
  orders.Get<SpecialOrdersNotifierModel>().NotifySpecialOrderCompleted(201);
  EXPECT_EQ(restocks, 3);
}

TEST_F(Sales, TheFlashSaleHasWhatOrdersAskForAndPartsOfKnownGenerators) {
  constexpr int kToolbox = 100;
  orders.SkipScript();
  orders.StartBoard();
  for (const int known : {100002, 101003, 101004, 101005, 102003, 102004, 102005}) {
    orders.Give(known);
  }
  Start();
  // The stock is drawn at random, so the rules are checked over many restocks.
  for (int i = 0; i < 30; ++i) {
    const auto& stock = Flash().FlashSaleItemStock();
    ASSERT_THAT(stock, SizeIs(6));
    std::set<int> ids;
    for (const ItemPurchaseData& item : stock) {
      ids.insert(item.id);
      EXPECT_EQ(item.amount, 1);
      ASSERT_TRUE(Flash().GetCurrencyPrice(item.id));
      const bool isPart = item.id / 1000 == kToolbox;
      // An id is the family times 1000 plus the level less 1, so 101003 is level 4 of family 101.
      // Only parts of the generator may be below level 4, the lowest that is taken from orders.
      if (!isPart) EXPECT_GE(item.id % 1000 + 1, 4);
      EXPECT_EQ(item.currencyType, isPart ? CurrencyType::Hard : CurrencyType::Soft);
    }
    EXPECT_THAT(ids, SizeIs(6));
    // Index 3 is slot 4, because offers follow the slot numbers and none is left out here.
    EXPECT_EQ(stock[3].id / 1000, kToolbox);
    Refresher().ForceRefresh();
  }
}

TEST_F(Sales, AMissingSlotAndTooFewThingsLeaveTheOthersForSale) {
  auto slots = *orders.board.Settings<FlashSaleSettings>().Value();
  // Leaves number 2 without an entry. The 9 is not looked for, as it lies beyond the length of the
  // list.
  slots.flashSale[1].slot = 9;
  orders.board.Settings<FlashSaleSettings>().Set(slots);
  auto prices = *orders.board.Settings<FlashSalePricesCatalogSettings>().Value();
  // Three priced items can fill only three slots, since none is offered twice; the remaining slots
  // stay empty without an error.
  prices.flashSalePrices.resize(3);
  orders.board.Settings<FlashSalePricesCatalogSettings>().Set(prices);
  Start();
  EXPECT_THAT(Flash().FlashSaleItemStock(), SizeIs(3));
  EXPECT_THAT(orders.board.errors, ElementsAre("The flash sale has no slot 2"));
}

TEST_F(Sales, AThingIsSoldOnceForItsPriceAndLiesInTheRewardBox) {
  Start();
  const int itemId = Flash().FlashSaleItemStock()[0].id;
  const CurrencyInfo price = Shown(*Flash().GetCurrencyPrice(itemId));
  // Refused because there are not enough coins yet.
  EXPECT_FALSE(Flash().PurchaseByCurrency(itemId, price));
  // Enough for two purchases, so the second one below fails because the thing is sold out and not
  // for lack of coins.
  purse.Coins().EarnSilent(2 * price.value, CurrencyEarnSource::Unknown);
  EXPECT_TRUE(Flash().PurchaseByCurrency(itemId, price));
  EXPECT_FALSE(Flash().PurchaseByCurrency(itemId, price));
  // An id that is not for sale is refused quietly here, whereas GetItem throws for it.
  EXPECT_FALSE(Flash().PurchaseByCurrency(1, price));
  EXPECT_EQ(Flash().GetItem(itemId).Id(), itemId);
  EXPECT_THROW(Flash().GetItem(1), ArgumentError);
  EXPECT_EQ(purse.Coins().Current(), price.value);
  EXPECT_THAT(purse.rewardBox.entries,
              ElementsAre(RecordedRewardQueues::Entry{0, itemId, RewardSource::Shop}));
}

TEST_F(Sales, AdsBringNewStockUntilTheyAreUsedUpAndAgainTheNextDay) {
  auto settings = *orders.board.Settings<FlashSaleRefreshSettings>().Value();
  // Allows two ads until midnight, beside the payment in gems.
  settings.adQuantitySettings.defaultAdSettings = {
      DynamicCostType::CurrencyOrAd, 2, {{ResetType::MidnightReset}}};
  orders.board.Settings<FlashSaleRefreshSettings>().Set(settings);
  Start();
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(Refresher().RechargeCostType(), DynamicCostType::CurrencyOrAd);
    Refresher().RefreshByAd();
    EXPECT_EQ(purse.ads.askedBy, AdSource::kFlashSaleRefresh);
    // RefreshByAd only asks for the ad; the use is counted once it has been watched.
    purse.ads.Watch();
  }
  EXPECT_EQ(Refresher().RechargeCostType(), DynamicCostType::Currency);
  // With both ads used up only currency is left, and asking for an ad is an error.
  EXPECT_THROW(Refresher().RefreshByAd(), InvalidOperationError);
  purse.Pass(Refresher().AdRechargeTimeLeft() + TimeSpan::FromSeconds(1));
  EXPECT_EQ(Refresher().RechargeCostType(), DynamicCostType::CurrencyOrAd);
}

TEST_F(Sales, WhatAnAdWasWatchedForComesAlsoIfTheStockIsNew) {
  auto settings = *orders.board.Settings<FlashSaleSettings>().Value();
  for (FlashSaleEntrySettings& slot : settings.flashSale) {
    slot.costType = DynamicCostType::Ad;
    // Without this a slot would still demand a price in its currency.
    slot.currencyType = {};
  }
  orders.board.Settings<FlashSaleSettings>().Set(settings);
  auto prices = *orders.board.Settings<FlashSalePricesCatalogSettings>().Value();
  for (auto& price : prices.flashSalePrices) price.purchasable->costType = DynamicCostType::Ad;
  orders.board.Settings<FlashSalePricesCatalogSettings>().Set(prices);
  Start();
  const ItemPurchaseData offer = Flash().FlashSaleItemStock()[0];
  EXPECT_EQ(offer.costType, DynamicCostType::Ad);
  EXPECT_FALSE(Flash().PurchaseByCurrency(offer.id, {}));
  bool flew = false;
  Flash().PurchaseByAd(offer.id, [&] { flew = true; });
  // The stock is renewed between the request and the end of the ad. The thing asked for must be
  // handed out all the same.
  Refresher().ForceRefresh();
  purse.ads.Watch();
  EXPECT_TRUE(flew);
  EXPECT_THAT(purse.rewardBox.entries, SizeIs(1));
}

// A slot for ads may find nothing that ads buy.
TEST(Sale, WhatIsSoldOutStaysSoWhateverItsSlotAndItsPriceAsk) {
  using enum DynamicCostType;
  // In the first pair no item fits the slot, so the fallback draws from everything left. In the
  // second the free slot takes any item. Both end as offers for currency, because neither price
  // admits an ad.
  for (const auto& [slotCost, priceCost] : {std::pair(Ad, Currency), std::pair(Free, Free)}) {
    SCOPED_TRACE(NameOf(slotCost));
    const auto start = [&](TestSales& shop) {
      auto& slots = shop.orders.board.Settings<FlashSaleSettings>();
      auto& prices = shop.orders.board.Settings<FlashSalePricesCatalogSettings>();
      FlashSaleSettings newSlots = *slots.Value();
      for (auto& slot : newSlots.flashSale) slot.costType = slotCost;
      FlashSalePricesCatalogSettings newPrices = *prices.Value();
      for (auto& price : newPrices.flashSalePrices) price.purchasable->costType = priceCost;
      slots.Set(newSlots);
      prices.Set(newPrices);
      shop.Start();
    };
    TestSales shop;
    start(shop);
    const ItemPurchaseData offer = shop.Flash().FlashSaleItemStock()[0];
    ASSERT_EQ(offer.costType, Currency);
    shop.purse.Coins().EarnSilent(100'000, CurrencyEarnSource::Unknown);
    EXPECT_TRUE(shop.Flash().PurchaseByCurrency(
        offer.id, TestSales::Shown(*shop.Flash().GetCurrencyPrice(offer.id))));
    // Each shop loads the built-in settings afresh, so the second one needs the same changes
    // before it starts.
    TestSales later(shop.orders.Close());
    start(later);
    EXPECT_EQ(later.Flash().FlashSaleItemStock()[0].id, offer.id);
    // One piece fewer after loading shows that the saved stock was kept and not drawn anew.
    EXPECT_EQ(later.Flash().FlashSaleItemStock()[0].amount, offer.amount - 1);
  }
}

TEST_F(Sales, WhatAdsAloneBuyNeedsNoPriceAndIsNeverSoldForOne) {
  auto prices = *orders.board.Settings<FlashSalePricesCatalogSettings>().Value();
  // The price lists are empty, yet MakeStock lets these items in, and CreateItemData settles on
  // the ad before it would draw a currency.
  for (auto& price : prices.flashSalePrices) price.purchasable = {{}, DynamicCostType::Ad};
  orders.board.Settings<FlashSalePricesCatalogSettings>().Set(prices);
  Start();
  EXPECT_THAT(
      Flash().FlashSaleItemStock(),
      AllOf(SizeIs(6), Each(testing::Field(&ItemPurchaseData::costType, DynamicCostType::Ad))));
}

TEST_F(Sales, APriceOfZeroIsPaidWithNothing) {
  auto prices = *orders.board.Settings<FlashSalePricesCatalogSettings>().Value();
  for (auto& price : prices.flashSalePrices) {
    for (CurrencyRewardSettings& each : price.purchasable->price) each.currencyAmount = 0;
  }
  orders.board.Settings<FlashSalePricesCatalogSettings>().Set(prices);
  Start();
  const int itemId = Flash().FlashSaleItemStock()[0].id;
  // No coins were earned before this, and the purchase must still go through and fill the reward
  // box.
  EXPECT_TRUE(Flash().PurchaseByCurrency(itemId, Shown(*Flash().GetCurrencyPrice(itemId))));
  EXPECT_THAT(purse.rewardBox.entries, SizeIs(1));
}

TEST_F(Sales, TheDaysThingsAreBackAfterMidnightAlsoIfTheGameWasClosed) {
  Start();
  EXPECT_THAT(AmountsOfDay(), ElementsAre(1, 1, 1, 1, 1, 1, 1, 1, 1));
  EXPECT_TRUE(Daily().NoItemsPurchased());
  EXPECT_TRUE(BuyDaily(kFlatBattery));
  EXPECT_TRUE(BuyDaily(kPiggyBank));
  EXPECT_FALSE(BuyDaily(kPiggyBank));
  // 50 less 0 for the first thing and 2 for the second; the refused third purchase takes nothing.
  EXPECT_EQ(purse.Gems().Current(), 48);
  EXPECT_THAT(AmountsOfDay(), ElementsAre(0, 0, 1, 1, 1, 1, 1, 1, 1));

  const BoardSave save = orders.Close(TimeSpan::FromMinutes(1));
  TestSales soon(save);
  soon.Start();
  EXPECT_THAT(soon.AmountsOfDay(), ElementsAre(0, 0, 1, 1, 1, 1, 1, 1, 1));
  // Both later shops come from the first one's save: after a minute the two things are still sold
  // out, after a day everything is back.
  TestSales tomorrow(orders.Close(TimeSpan::FromDays(1)));
  tomorrow.Start();
  EXPECT_THAT(tomorrow.AmountsOfDay(), Each(1));
}

TEST_F(Sales, ANewPriceKeepsTheStockAndAnotherCurrencyRenewsIt) {
  Start();
  EXPECT_TRUE(BuyDaily(kPiggyBank));
  auto& settings = orders.board.Settings<DailySaleSettings>();
  auto changed = *settings.Value();
  // Index 1 is kPiggyBank, which has just been sold out. A new amount must not bring it back, but
  // the new currency below refills the whole stock.
  changed.dailySaleItems[1].currencyReward.currencyAmount = 5;
  settings.Set(changed);
  EXPECT_EQ(AmountsOfDay()[1], 0);
  changed.dailySaleItems[1].currencyReward.currencyType = CurrencyType::Soft;
  settings.Set(changed);
  EXPECT_THAT(AmountsOfDay(), Each(1));
}

TEST_F(Sales, ForTheLessonTheFirstThingInStockIsFree) {
  Start();
  EXPECT_TRUE(BuyDaily(kFlatBattery));
  // kFlatBattery is sold out, so the first thing still in stock is the second one.
  EXPECT_EQ(Daily().OverrideFirstItem(), kPiggyBank);
  EXPECT_EQ(Daily().GetCurrencyPrice(kPiggyBank)->currencyAmount, 0);
  Daily().TryClearOverridenItem();
  EXPECT_EQ(Daily().GetCurrencyPrice(kPiggyBank)->currencyAmount, 2);
  Daily().OverrideFirstItem();
  EXPECT_TRUE(BuyDaily(kPiggyBank));
  // Still the 50 gems from the beginning, as neither purchase cost any.
  EXPECT_EQ(purse.Gems().Current(), 50);
}

TEST_F(Sales, WhatHasLeftTheGameIsNoLongerOnTheShelf) {
  Start();
  // A reference into the save, so the change below goes past the model. The record keeps its
  // length, and only the list that the model gives out is one shorter.
  auto& stock = orders.board.save.shopData->dailyShopData.saleItemStock;
  stock[0].id = 999999;
  EXPECT_THAT(Daily().SaleItemStock(), SizeIs(stock.size() - 1));
  EXPECT_EQ(Daily().OverrideFirstItem(), kPiggyBank);
}

TEST(OfferLevels, AreLoweredWithinTheFamilyAndClampedToTheList) {
  // The second entry names its level "itemLevel", which OnDeserialized has to move over. Each
  // entry has a single choice, so the roll is certain whatever the seed.
  const auto levels = FromJson<std::vector<OfferLevelSettings>>(
      R"([{"level": 4, "levelDecreaseSettings": [{"lowerBy": 1, "chance": 1}]},
          {"itemLevel": 7, "levelDecreaseSettings": [{"lowerBy": 0, "chance": 1}]}])");
  RandomProvider random(1);
  EXPECT_EQ(ApplyLevelDowngrade(101003, {101002, 101003}, levels, random), 101002);
  // 101002 is not in the family's list here, so the target stays.
  EXPECT_EQ(ApplyLevelDowngrade(101003, {101003}, levels, random), 101003);
  EXPECT_EQ(ApplyLevelDowngrade(101008, {101006}, levels, random), 101006);
  // Level 1 has no entry and counts as level 7, the highest listed, so the item is raised.
  EXPECT_EQ(ApplyLevelDowngrade(101000, {101006}, levels, random), 101006);
}
