/*
 * Keeps the daily sale's cards in step with its model. Any change of the items or their stock
 * deals the whole stock out again, while the time left only renews the timer text. Taps on a card
 * lead to a purchase in the model, and a success sends the item flying from that card.
 */
#include "shop/view/daily_sale_section.h"

#include "shop/sales/daily_sale_model.h"

ShopDailySaleController::ShopDailySaleController(DailySaleModel& model, const SaleCardTools& tools,
                                                 const TimeFormatter& times)
    : model_(model),
      tools_(tools),
      cards_(tools, "Shop/CardItemPurchaseView"),
      timer_(tools.texts, times, "Main/shop_sale_refresh") {}

void ShopDailySaleController::SetView(DailySaleView& view) {
  view_ = view;
  cards_.Place(view.EntriesContainer(), [this](SaleItemController& card) {
    cardEvents_ += card.OnPurchaseRequest.Subscribe([this, &card] { HandlePurchase(card); });
    cardEvents_ += card.OnAdPurchaseRequest.Subscribe([this, &card] { HandleAdPurchase(card); });
  });
}

void ShopDailySaleController::Enable() {
  subscriptions_.Drop();
  subscriptions_ += model_.OnDailySaleItemsUpdate.Subscribe([this] { Synchronize(); });
  subscriptions_ += model_.OnItemStockChanged.Subscribe([this](int, int) { Synchronize(); });
  subscriptions_ += model_.OnRefreshTimeLeftChanged.Subscribe(
      [this](TimeSpan left) { timer_.Show(view_->RefreshTimer(), left); });
  Synchronize();
  view_->SetActive(true);
}

void ShopDailySaleController::Disable() {
  subscriptions_.Drop();
  view_->SetActive(false);
}

void ShopDailySaleController::Synchronize() {
  for (const auto& [card, item] : cards_.Deal(model_.SaleItemStock())) {
    // The replacement shows only while the item is in stock: with an amount of 1 the card gets the
    // overriding data, with 0 the ordinary item. The price is asked for under the ordinary id in
    // both cases.
    const bool isOverridden = model_.IsOverridenItem(item.id) && item.amount > 0;
    card.Enable(isOverridden ? model_.OverridenItemData() : item, model_.GetCurrencyPrice(item.id));
  }
  timer_.Show(view_->RefreshTimer(), model_.RefreshTimeLeft());
}

void ShopDailySaleController::HandlePurchase(SaleItemController& card) {
  // Copied before the purchase, because a change of stock deals the cards again and the card may
  // then hold something else.
  const int itemId = card.Item().id;
  if (model_.PurchaseByCurrency(itemId, card.ShownPrice())) tools_.FlyFrom(card.View(), itemId);
}

void ShopDailySaleController::HandleAdPurchase(SaleItemController& card) {
  const int itemId = card.Item().id;
  model_.PurchaseByAds(itemId, [this, &card, itemId] { tools_.FlyFrom(card.View(), itemId); });
}
