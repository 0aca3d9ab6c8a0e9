#include "app/testing/player/board_habits.h"
#include "app/testing/player/screen_habits.h"
#include "shop/sales/daily_sale_model.h"
#include "shop/sales/flash_sale_model.h"
#include "shop/treasure/random_treasure_trigger_model.h"
#include "shop/view/card_item_purchase_view.h"
#include "shop/view/shop_view.h"

namespace habits {
namespace {

// A fifth of his purse at most, for a thing that he could also find.
bool IsCheap(const PlayerMind& he, const CurrencyRewardSettings& price) {
  constexpr int kShareOfPurse = 5;
  return price.currencyAmount * kShareOfPurse <= he.Purse(price.currencyType);
}

bool Wants(const PlayerMind& he, const CardItemPurchaseView& card) {
  const int itemId = std::atoi(card.itemId.c_str());
  const auto& dailySale = he.See<DailySaleModel>();
  for (const ItemPurchaseData& offer : dailySale.SaleItemStock()) {
    if (offer.id == itemId && offer.amount > 0) {
      return IsCheap(he, *dailySale.GetCurrencyPrice(itemId));
    }
  }
  const CurrencyRewardSettings* price = he.See<FlashSaleModel>().GetCurrencyPrice(itemId);
  return price && IsCheap(he, *price);
}

// One that costs an ad: the others cost gems.
bool IsTreasureWaiting(const PlayerMind& he) {
  const auto& treasure = he.See<RandomTreasureTriggerModel>();
  return treasure.IsEnabled() && treasure.adsAvailable;
}

}  // namespace

Intent LookForTreasure(PlayerMind& he) {
  return IsTreasureWaiting(he) && !he.IsStoryOn() ? he.Press("openShop") : Intent();
}

// The bell has called him down to the town.
Intent LeaveForTreasure(PlayerMind& he, const BoardSight&) {
  return IsTreasureWaiting(he) && !he.Lesson() ? he.Press("openBoard") : Intent();
}

Intent TakeTreasure(PlayerMind& he) {
  return he.Lesson() ? Intent() : he.PressWhenRead("RandomTreasureRewardView/adButton");
}

Intent GoShopping(PlayerMind& he) {
  return he.kind.shops && !he.IsStoryOn() ? he.Press("openShop") : Intent();
}

// He takes what he can reach without scrolling.
Intent BuyInShop(PlayerMind& he) {
  const Object* shop = he.kind.shops && !he.Lesson() ? he.Find("ShopView") : nullptr;
  if (!shop) return {};
  for (const CardItemPurchaseView* card : shop->Collect<CardItemPurchaseView>()) {
    if (!card->IsEnabled() || !Wants(he, *card)) continue;
    if (const Intent buy = he.TapWhenRead(card->PurchaseButton().GetObject())) return buy;
  }
  return {};
}

}  // namespace habits
