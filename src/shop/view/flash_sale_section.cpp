/*
 * Runs the flash sale: its cards, its timer and the button that brings new stock. SetView must
 * come first, as it makes the button's controller and binds the taps; Enable then subscribes to
 * the model and its refresher and draws the present state. New stock is dealt with an animation, a
 * mere change of stock without one. Purchases go through the model, after which the item flies off
 * and events get their points.
 */
#include "shop/view/flash_sale_section.h"

#include "base/scope.h"
#include "board/flights/flight_space.h"
#include "items/extra_points.h"
#include "shop/sales/flash_sale_model.h"
#include "shop/view/refresh_sale_popup.h"
#include "toolkit/localization_provider.h"

void ShopSaleWithRefreshButton::OnCreated() {
  // All three buttons raise the same event. What a tap means is decided later by the refresher's
  // cost type, not by the button that was hit.
  const auto tell = [this] { OnClick.Raise(); };
  Listen(costButton_->OnCurrencyButtonClick().Subscribe(tell));
  Listen(costButton_->OnAdButtonClick().Subscribe(tell));
  Listen(twoOptionButton_->OnClick.Subscribe(tell));
}

void ShopSaleWithRefreshButton::SetCostType(DynamicCostType type) {
  // Where the type is neither of these nor CurrencyOrAd, both buttons are hidden.
  costButton_->GetObject().SetActive(type == DynamicCostType::Currency ||
                                     type == DynamicCostType::Ad);
  twoOptionButton_->GetObject().SetActive(type == DynamicCostType::CurrencyOrAd);
}

void FlashSaleView::SetLoadingActive(bool isLoading) {
  BaseShopSaleView::SetLoadingActive(isLoading);
  // The timer and the refresh button stand on this bar, so neither is seen until the offer is
  // defined.
  topBar_->GetObject().SetActive(!isLoading);
}

ShopFlashSaleController::ShopFlashSaleController(FlashSaleModel& model, const SaleCardTools& tools,
                                                 const TimeFormatter& times,
                                                 RefreshSaleController& refreshPopup,
                                                 ExtraPointCallbackProvider& eventPoints)
    : model_(model),
      tools_(tools),
      refreshPopup_(refreshPopup),
      eventPoints_(eventPoints),
      cards_(tools, "Shop/CardItemPurchaseView"),
      timer_(tools.texts, times, "Main/shop_sale_refresh") {}

void ShopFlashSaleController::SetView(FlashSaleView& view) {
  view_ = view;
  viewEvents_ += view.TopBar().OnClick.Subscribe([this] { HandleRefreshRequest(); });
  // Made here and not in the constructor, because it needs the button of the view.
  refreshButton_ = std::make_unique<DynamicCostButtonUIController>(tools_.ads, tools_.connection,
                                                                   view.TopBar().CostButton());
  refreshButton_->AdButton().OverrideWatchText(
      tools_.texts.GetTranslation("Main/shop_sale_refresh_button"));
  cards_.Place(view.EntriesContainer(), [this](SaleItemController& card) {
    viewEvents_ += card.OnPurchaseRequest.Subscribe([this, &card] { HandlePurchase(card); });
    viewEvents_ += card.OnAdPurchaseRequest.Subscribe([this, &card] { HandleAdPurchase(card); });
  });
}

void ShopFlashSaleController::Enable() {
  FlashSaleRefresher& refresher = model_.Refresher();
  subscriptions_.Drop();
  subscriptions_ += model_.OnFlashSaleItemsUpdated.Subscribe([this] { Synchronize(true); });
  subscriptions_ += model_.OnItemStockChanged.Subscribe([this](int, int) { Synchronize(false); });
  subscriptions_ += refresher.OnRechargeCostUpdated.Subscribe([this] { ShowRefreshButton(); });
  subscriptions_ += refresher.OnRefreshTimeLeftChanged.Subscribe(
      [this](TimeSpan left) { timer_.Show(view_->TopBar().TimerText(), left); });
  Synchronize(false);
  ShowRefreshButton();
  view_->SetActive(true);
}

void ShopFlashSaleController::Disable() {
  subscriptions_.Drop();
  view_->SetActive(false);
}

void ShopFlashSaleController::Synchronize(bool isAnimated) {
  constexpr float kDelayOfNextCard = 0.1f;
  view_->SetLoadingActive(!model_.IsOfferDefined());
  float delay = 0;
  for (const auto& [card, item] : cards_.Deal(model_.FlashSaleItemStock())) {
    const CurrencyRewardSettings* found = model_.GetCurrencyPrice(item.id);
    // No price found becomes an empty Price. The type is spelled out because the settings and
    // nullopt have no common type of their own.
    const SaleItemController::Price price =
        found ? SaleItemController::Price(*found) : std::nullopt;
    // A sold-out item passes an empty set of badges.
    const AdditionalBadges badges =
        item.amount > 0 ? eventPoints_.GetExtraPointBadgesDataSale(item) : AdditionalBadges();
    if (isAnimated) {
      card.AnimateItemChange(item, price, delay, badges);
      // Each card starts a little after the one before: the first three get delays of 0, 0.1 and
      // 0.2.
      delay += kDelayOfNextCard;
    } else {
      card.Enable(item, price, badges);
    }
  }
  timer_.Show(view_->TopBar().TimerText(), model_.Refresher().RefreshTimeLeft());
}

void ShopFlashSaleController::ShowRefreshButton() {
  const DynamicCostType type = model_.Refresher().RechargeCostType();
  view_->TopBar().SetCostType(type);
  // Kept so that a tap is charged at the price on the button. It has to be renewed together with
  // the button, which is why both happen here.
  refreshPrice_ = model_.Refresher().RefreshCurrencyCost().Info();
  refreshButton_->Enable(type, refreshPrice_);
}

void ShopFlashSaleController::HandleRefreshRequest() {
  constexpr float kCooldownSeconds = 1;  // a double tap buys once
  switch (model_.Refresher().RechargeCostType()) {
    case DynamicCostType::Currency:
      // Only a refresh that went through starts the cooldown; after a refusal the button can be
      // tapped again at once.
      if (model_.Refresher().RefreshByCurrency(refreshPrice_)) {
        view_->TopBar().CostButton().CurrencyButton().EnterCooldown(kCooldownSeconds);
      }
      return;
    case DynamicCostType::Ad:
      return model_.Refresher().RefreshByAd();
    case DynamicCostType::CurrencyOrAd:
      return refreshPopup_.Enable();
    case DynamicCostType::Free:
      return;
  }
}

void ShopFlashSaleController::HandlePurchase(SaleItemController& card) {
  // A copy, since a change of stock during the purchase makes Synchronize deal the cards again.
  // The flight and the points must still be those of the item that was bought.
  const ItemPurchaseData item = card.Item();
  if (!model_.PurchaseByCurrency(item.id, card.ShownPrice())) return;
  tools_.FlyFrom(card.View(), item.id);
  GiveEventPoints(item, card);
}

// The points come as soon as the ad is asked for.
void ShopFlashSaleController::HandleAdPurchase(SaleItemController& card) {
  const ItemPurchaseData item = card.Item();
  model_.PurchaseByAd(item.id, [this, &card, item] { tools_.FlyFrom(card.View(), item.id); });
  GiveEventPoints(item, card);
}

void ShopFlashSaleController::GiveEventPoints(const ItemPurchaseData& item,
                                              const SaleItemController& card) {
  for (const auto& [eventId, sale] : eventPoints_.GetAllSaleModifier()) {
    // Where the event has no badge on this card the points start from the item itself. The place
    // is on the screen, so it is turned into flight space and then to the ground before it is
    // handed on.
    const Vec2 badge = card.View().AdditionalBadgePosition(eventId);
    ExtraPointCallbackProvider::ProcessSale(sale, item, FlightToGround(ScreenToFlight(badge)));
  }
}
