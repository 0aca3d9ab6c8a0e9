/*
 * Runs whole shopping trips in a test game and doubles the configured prices while a window or
 * card is already open. Change swaps one settings record, RaiseAllPrices does so for ten of them,
 * and Buy then reads the number on the label, presses, and compares it with what left the purse.
 * Shop cards are bought by hand in the same order. Purchases with real money look at the other
 * side: the settings change, and the gems that arrive must still be the ones promised.
 */
#include <gmock/gmock.h>

#include "app/testing/board_screen_moves.h"
#include "app/testing/buying_moves.h"
#include "app/testing/shop_moves.h"
#include "board/input/item_selection_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "config/remote_settings.h"
#include "economy/energy/energy.h"
#include "economy/energy/energy_settings.h"
#include "economy/wallets/hard_currency_settings.h"
#include "events/almanac/almanac_model.h"
#include "events/findings/findings_event_model.h"
#include "items/cobwebs/cobweb_unlock_settings.h"
#include "items/generators/source_item_model.h"
#include "items/generators/source_refresh_settings.h"
#include "items/storage/storage_settings.h"
#include "items/testing/test_items.h"
#include "map/looks/restoration_catalog_settings.h"
#include "offers/bundle_offer_manager_model.h"
#include "offers/bundle_selectors.h"
#include "shop/products/iap_settings.h"
#include "shop/sales/daily_sale_model.h"
#include "shop/sales/flash_sale_model.h"

using testing::IsEmpty;

namespace {

// New settings come while a window is open. What its button says is what leaves the purse, and what
// stands beside it is what he gets.
class ShownPrices : public testing::Test, public Items {
 protected:
  // A raise starts from the settings then in force, so repeated raises multiply: a price of 10 is
  // 20 after the first and 40 after the second. The purse must have room for that.
  static constexpr int kDearer = 2;
  // Of an odd week: Lost & Found is open, and the Almanac has two editions.
  static constexpr TimeSpan kFridayNight = TimeSpan::FromHours(10 * 24 + 10);

  void TearDown() override { EXPECT_THAT(game.Errors(), IsEmpty()); }

  // Works on a copy, so the record in force stays as it was until Take hands over the new one
  // under the same key. A failed ASSERT_TRUE leaves just this function, and the test goes on.
  template <class Record>
  void Change(SettingsKey key, const std::function<void(Record&)>& change) {
    auto& setting = game.Get<RemoteSettings>().Get<Record>(key);
    auto changed = std::make_shared<Record>(*setting.Value());
    change(*changed);
    ASSERT_TRUE(setting.Take(setting.Key(), std::move(changed)));
  }
  void RaiseAllPrices();

  static int NumberIn(std::string_view text) {  // without its pictures, "<sprite name=Soft0>"
    int number = 0;
    bool isTag = false;
    for (const char letter : text) {
      // The closing bracket sets isTag back to false and, being no digit, adds nothing. With a
      // picture named Soft0 in front of 1,200 the 0 is skipped, the comma is passed over, and the
      // result is 1200. A text without digits gives 0.
      isTag = letter == '<' || (isTag && letter != '>');
      if (!isTag && letter >= '0' && letter <= '9') number = number * 10 + letter - '0';
    }
    return number;
  }
  // Adds both currencies together, so one difference between before and after fits a price in
  // coins or in gems. It holds as long as nothing is earned in between.
  int Purse() {
    auto& wallets = game.Get<IWalletsProvider>();
    return wallets.CurrentHC() + wallets.GetActiveSoftCurrencyWallet().Current();
  }
  void Press(const std::string& button) {
    ASSERT_TRUE(game.WaitUntil([&] { return journey.IsShown(button); }, 5)) << button;
    journey.Wait(1);
    journey.Press(button);
    journey.Wait(1);
  }
  // Raises all prices in front of him, and he presses.
  void Buy(const std::string& button, const std::string& label) {
    SCOPED_TRACE(button);
    ASSERT_TRUE(game.WaitUntil([&] { return journey.IsShown(button); }, 5));
    journey.Wait(1);
    // Comes after the button is on screen and before Pay reads the label, so the price that counts
    // is the one shown when he presses.
    RaiseAllPrices();
    Pay(button, label);
  }
  void Pay(const std::string& button, const std::string& label) {
    const int price = NumberIn(journey.Label(label));
    const int before = Purse();
    // A label without digits reads as 0 and would agree with a purchase that took nothing.
    EXPECT_GT(price, 0);
    journey.Press(button);
    // The purse is read before any wait, so the money has to be gone by the time Press returns.
    EXPECT_EQ(before - Purse(), price);
    journey.Wait(1);
  }
  void Buy(const std::string& button) { Buy(button, button + "/text"); }

  void OpenLostBoxes(int count) {
    while (count-- > 0) game.Get<FindingsEventModel>().DeliverCurrentReward();
    // Ends when no further window turns up within the time limit, so it closes however many the
    // rewards bring. With a count of 0 it still clears those that are waiting.
    while (game.WaitUntil([&] { return journey.IsShown("MultipleEarnedItemView"); }, 1)) {
      Press("MultipleEarnedItemView/overlay");
    }
  }

  TestGame game;
  Journey& journey = game.journey;
  ShopMoves shop{game};
  BuyingMoves till{game};
  BoardScreenMoves board{game};
};

void ShownPrices::RaiseAllPrices() {
  const auto raise = [](CurrencyRewardSettings& price) { price.currencyAmount *= kDearer; };
  Change<FlashSalePricesCatalogSettings>("flashSalePricesSettings", [&](auto& settings) {
    for (auto& item : settings.flashSalePrices) {
      if (item.purchasable) std::ranges::for_each(item.purchasable->price, raise);
    }
  });
  Change<DailySaleSettings>("dailySaleSettings", [&](auto& settings) {
    for (auto& item : settings.dailySaleItems) raise(item.currencyReward);
  });
  Change<FlashSaleRefreshSettings>("flashSaleRefreshSettings",
                                   [](auto& settings) { settings.currencyCost *= kDearer; });
  Change<EnergySettings>("energySettings", [](auto& settings) {
    settings.recoveryHCCost *= kDearer;
    // The amount is cut to 1 while the cost goes up, so the refill test catches a window that
    // hands out the new amount instead of the one it showed.
    settings.recoveryHCAmount = 1;
  });
  Change<SourceRefreshSettings>("sourceRefreshSettings", [&](auto& settings) {
    for (auto& item : settings.sourceRechargeSettings) raise(item.refreshCostAmount);
  });
  Change<HardCurrencySettings>("hardCurrencySettings", [](auto& settings) {
    for (auto& tier : settings.chestHCPerMinute) tier.cost *= kDearer;
  });
  Change<CobwebUnlockCatalogSettings>("cobwebPriceSettings", [&](auto& settings) {
    for (auto& item : settings.items) raise(item.cobwebCostAmount);
  });
  Change<InventoryEntryPurchaseCatalogSettings>("inventoryEntryPurchaseCatalogSettings",
                                                [&](auto& settings) {
                                                  for (auto& slot : settings.purchases)
                                                    raise(slot.price);
                                                });
  Change<RestorationCatalogSettings>("restorationCustomizationSettings", [&](auto& settings) {
    for (auto& place : settings.places) {
      // Places without premium looks, and looks without a price, are passed over: both fields may
      // be empty, and there is nothing in them to raise.
      if (!place.premiumOptions) continue;
      for (auto& look : *place.premiumOptions) {
        if (look.price) raise(*look.price);
      }
    }
  });
  Change<FindingsEventBalanceCatalogSettings>("findingsEventBalanceCatalogSettings",
                                              [](auto& settings) {
                                                for (auto& balance : settings.entries) {
                                                  for (auto& box : balance.packs)
                                                    box.priceInGems *= kDearer;
                                                }
                                              });
}

TEST_F(ShownPrices, AreTakenInTheShop) {
  shop.StartAfter(12);
  shop.Earn(9'000'000, 90'000);
  shop.Open();
  for (const char* section : {"FlashSaleView", "DailySaleView"}) {
    for (const size_t place : {1, 2}) {  // for coins, for gems
      SCOPED_TRACE(fmt::format("{} {}", section, place));
      CardItemPurchaseView& card = *shop.Cards(section)[place];
      RaiseAllPrices();
      const int price =
          NumberIn(card.PurchaseButton().CurrencyButton().FindPart("text").Get<Text>()->GetText());
      const int before = Purse();
      // Copied before the purchase, so the check below doesn't hang on what the card holds once it
      // is sold.
      const int itemId = std::stoi(card.itemId);
      shop.Buy(card);
      EXPECT_GT(price, 0);
      EXPECT_EQ(before - Purse(), price);
      EXPECT_TRUE(game.Get<RewardInventoryModel>().ContainsItem(itemId));
    }
  }
  shop.View().ScrollTo(journey.Find("FlashSaleView/ScrollTarget"));
  Press("FlashSaleView/topBar/twoOptionButton");
  Buy("RefreshSaleView/currencyButton");
}

TEST_F(ShownPrices, AreTakenForARefillThatBringsWhatItSays) {
  shop.StartAfter(12);
  shop.Earn(0, 100);
  Press("TopBarView/energy/pill");
  const int energy = game.Get<IEnergyModel>().CurrentEnergy();
  // Read before Buy changes the settings. If 20 was offered, 20 must arrive, though the settings
  // say 1 by then.
  const int offered = NumberIn(journey.Label("currencyOption/amount"));
  Buy("buyEnergy");
  EXPECT_EQ(game.Get<IEnergyModel>().CurrentEnergy(), energy + offered);
}

TEST_F(ShownPrices, AreTakenOnTheBoard) {
  constexpr Vec2Int kToolboxCell = {0, 0}, kLuggageCell = {0, 3}, kCobwebCell = {0, 6},
                    kBubbleCell = {4, 0}, kSecondToolboxCell = {4, 3};
  board.StartOnAnEmptyBoard();
  shop.Earn(0, 9000);
  // The charges go so that both toolboxes have a refill to sell: the first through the item panel,
  // the second through the window that taps bring up.
  SourceOf(board.Put(kToolboxCell, kToolbox))->EmptyCharges();
  SourceOf(board.Put(kSecondToolboxCell, kToolbox))->EmptyCharges();
  board.Put(kLuggageCell, kBriefcase);
  board.PutLocked(kCobwebCell, kHammer);
  board.PutBubble(kBubbleCell, kHammer, 7);
  board.Rest();
  board.Tap(kLuggageCell);
  Press("itemInfo/primary");  // it begins to open
  for (const Vec2Int cell : {kLuggageCell, kToolboxCell, kCobwebCell, kBubbleCell}) {
    SCOPED_TRACE(cell.x * 10 + cell.y);
    game.Get<ItemSelectionModel>().SelectEntry(board.At(cell));
    Buy("itemInfo/primary", "itemInfo/primary/amount");
  }
  // Stops once the window is up, after ten taps at the latest. If it never came, the wait in Buy
  // would fail the test.
  for (int tap = 0; tap < 10 && !journey.IsShown("refill"); ++tap) board.Tap(kSecondToolboxCell);
  Buy("refill/currencyButton");
  Press("storage/body");
  Buy("backRoom/slot5/buy", "backRoom/slot5/price");
}

TEST_F(ShownPrices, AreTakenForANewLook) {
  TownMoves(game).StartAfter(9);
  for (const char* button : {"looks", "lookMarker2002", "look9902"}) Press(button);
  Buy("purchase");
}

TEST_F(ShownPrices, OfALostBoxAreSeenBeforeTheyAreTaken) {
  game.clock.Advance(kFridayNight);
  shop.StartAfter(12);
  OpenLostBoxes(1);  // that one is free
  Press("lostBadge");
  // No wait stands between the raise and the press. Buy would be the wrong helper here, since it
  // expects the money to leave.
  RaiseAllPrices();
  const int before = Purse();
  journey.Press("purchaseButton");  // it only shows the new price
  EXPECT_EQ(Purse(), before);
}

// A finger that is late touches a thing that is about to go.
TEST_F(ShownPrices, SellNothingWhileNewStockComes) {
  shop.StartAfter(12);
  shop.Earn(9'000'000, 90'000);
  shop.Open();
  const CardItemPurchaseView& last = *shop.Cards("FlashSaleView").back();
  shop.Touch(last.PurchaseButton().GetObject());  // scrolls there
  game.Get<FlashSaleModel>().Refresher().ForceRefresh();
  // Counted from here, so the refresh itself plays no part in the comparison. Eight taps, two
  // frames apart, then cover 16 frames.
  const int before = Purse();
  for (int tap = 0; tap < 8; ++tap) {
    journey.Tap(last.PurchaseButton().GetObject().WorldCenter());
    journey.Frames(2);
    EXPECT_FALSE(journey.IsShown("toast/message"));
  }
  EXPECT_EQ(before, Purse());
}

// The store keeps its prices until the next start, and the cards what stands on them.
TEST_F(ShownPrices, BuyForRealMoneyWhatTheCardSays) {
  game.clock.Advance(kFridayNight);
  shop.StartAfter(12);
  ASSERT_TRUE(game.WaitUntil([&] { return till.Till().Initialized(); }));
  till.Store().SetAnswer(StoreAnswer::Buy());
  const auto buy = [this](const std::string& button, int gems) {
    SCOPED_TRACE(button);
    const int before = till.Gems();
    Press(button);
    // The wait ends at the first change, so the gems must arrive in one sum; a first portion alone
    // would fail the next line.
    EXPECT_TRUE(game.WaitUntil([&] { return till.Gems() != before; }, 5));
    EXPECT_EQ(till.Gems(), before + gems);
    till.TakeCards();
  };
  const auto buyAll = [&] {
    shop.Open();
    CardItemPurchaseView& pack = *shop.Cards("ShopHardCurrencyView")[0];
    const int before = till.Gems();
    shop.Buy(pack);
    till.TakeCards();
    EXPECT_EQ(till.Gems(), before + NumberIn(shop.TextOf(pack)));
    shop.View().ScrollTo(journey.Find("DailyBundleSectionView/ScrollTarget"));
    buy("ShopDailyBundleUIView/button", 60);
    shop.Close();
  };

  // Each product now pays a single gem. The fixed 60 for the daily bundle tells the old payout
  // from this one, while the pack is held to the number on its own card.
  Change<ProductCatalogSettings>("iapSettings", [](auto& settings) {
    for (ProductSettings& product : settings.iaps) {
      product.payouts = {{.currencyReward = {{CurrencyType::Hard, 1}}}};
    }
  });
  buyAll();
  // From here to the end of the test the settings hold no products, so what he gets can't be
  // looked up there when he buys.
  Change<ProductCatalogSettings>("iapSettings", [](auto& settings) { settings.iaps.clear(); });
  buyAll();

  game.Get<BundleSelectors>().Get(BundleType::Raffle).TryForceRegisterBundle(211);
  buy("IAPBundleOfferUIView/confirmButton", 100);
  game.Get<ZidezadePassEventModel>().RewardTrackGoldenTicketActivateButtonInteract();
  buy("variantPurchaseButton", 250);
  OpenLostBoxes(4);
  Press("lostBadge");
  buy("purchaseButton", 60);
}

}  // namespace
