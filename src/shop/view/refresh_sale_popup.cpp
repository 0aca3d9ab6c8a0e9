/*
 * Opens the popup for restocking the flash sale and passes the chosen way of paying to the
 * refresher, closing the popup either way.
 */
#include "shop/view/refresh_sale_popup.h"

#include "shop/sales/flash_sale_refresher.h"

void RefreshSaleController::Enable() {
  // Only the first opening subscribes. Doing it each time would make one click refresh several
  // times.
  if (!view_.IsValueCreated()) SetupView(*view_.Value());
  RefreshSaleView& view = *view_.Value();
  view.Open();
  adButton_.Enable();
  // Kept for the click, which then offers the price shown here.
  price_ = refresher_.RefreshCurrencyCost().Info();
  CurrencyButtonUIController(view.CurrencyButton()).Enable(price_);
}

// A price that he cannot pay leads on to the gems, which the popup would cover.
void RefreshSaleController::SetupView(RefreshSaleView& view) {
  adButton_.OverrideButton(view.AdButton());
  subscriptions_ += view.AdButton().OnClick.Subscribe([this] {
    refresher_.RefreshByAd();
    view_.Value()->Close();
  });
  subscriptions_ += view.CurrencyButton().OnClick.Subscribe([this] {
    view_.Value()->Close();
    (void)refresher_.RefreshByCurrency(price_);
  });
  subscriptions_ += view.OnClose.Subscribe([this] { adButton_.Disable(); });
}
