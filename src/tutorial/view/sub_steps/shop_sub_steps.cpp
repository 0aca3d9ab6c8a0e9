/*
 * Has the player take a free item in the shop, and closes the shop in a step of its own. The first
 * step picks a free item, or has the sale put one in first place, then keeps the shop open and
 * locked except for that item's button. It ends at the item's stock change, not at the click.
 */
#include "tutorial/view/sub_steps/shop_sub_steps.h"

#include "shop/sales/daily_sale_model.h"
#include "shop/view/daily_sale_section.h"
#include "shop/view/shop_view.h"

Routine TutorialBuyFreeBoxSubStep::Execute() {
  constexpr double kShopOpeningSeconds = 0.55;  // its shelves stand still afterwards
  constexpr int kFramesOfLayout = 3;
  Require(IsOpen(screen_));
  std::optional<int> itemId = FindFreeItem();
  if (!itemId) itemId = sale_.OverrideFirstItem();
  // Runs on a failed Require too, so an overridden item does not stay in the sale.
  const UIHold present([this] { sale_.TryClearOverridenItem(); });
  const CardItemPurchaseView* card = itemId ? shelves_.FindCard(*itemId) : nullptr;
  Require(card, "Everything is sold out.");

  Holds held;
  held += KeepOpen();
  HideCross(card->GetObject());
  held += tools_.ui.Lock(screen_.Value()->GetObject());  // or he could scroll the card away
  co_await WaitFrames(kFramesOfLayout);
  screen_.Value()->Show(card->GetObject());
  co_await Seconds(kShopOpeningSeconds);
  if (common_.enableOverlay) {  // the shop is no popup that has darkened the rest
    held += tools_.overlay.ShowOverlay();
    held += tools_.overlay.MoveInFrontOfOverlay(card->GetObject());
  }
  Object& button = card->PurchaseButton().GetObject();
  co_await Say([&] { held += ShowDialogBeside(button); });
  held += tools_.ui.Unlock(button);
  held += tools_.pointer.ShowTap(button, common_.helperWaitTime);
  const Subscription bought = sale_.OnItemStockChanged.Subscribe([&](int boughtId, int) {
    // itemId is an optional; an empty one equals no int.
    if (boughtId == itemId) Achieve();
  });
  co_await WaitForPlayer([&] {
    if (!IsOpen(screen_)) return false;
    screen_.Value()->Show(card->GetObject());  // also when a shelf above it has gone
    return true;
  });
  // Lets the player use and close the shop again while the flight is still under way.
  held.Release();
  co_await WaitForCollectibles();
}

// Two in stock at price 0 without an ad qualify; none in stock, or no currency price, does not.
std::optional<int> TutorialBuyFreeBoxSubStep::FindFreeItem() const {
  for (const ItemPurchaseData& item : sale_.SaleItemStock()) {
    const auto price = sale_.GetCurrencyPrice(item.id);
    if (item.amount > 0 && !item.TakesAd() && price && price->currencyAmount == 0) return item.id;
  }
  return {};
}

UIHold TutorialBuyFreeBoxSubStep::KeepOpen() const {
  const Ref<ShopView> screen = screen_.Value();
  screen->SetCanClose(false);
  // Captures its own Ref, because the shop may be gone when the hold ends.
  return UIHold([screen] {
    if (screen) screen->SetCanClose(true);
  });
}

Routine TutorialCloseShopSubStep::Execute() {
  Require(IsOpen(screen_));
  FastForward();
  co_await NextFrame();
}

void TutorialCloseShopSubStep::FastForward() { CloseIfOpen(screen_); }
