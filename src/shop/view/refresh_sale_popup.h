/*
 * Declares the popup with an ad button and a currency button, and the controller that opens it and
 * acts on the choice.
 */
#pragma once

#include "economy/view/cost_button_controllers.h"
#include "toolkit/lazy.h"
#include "ui/view/popup_ui.h"

class FlashSaleRefresher;

// Asks how new stock shall be paid, where both gems and an ad will do.
class RefreshSaleView : public AnimatedCloseableUI {
 public:
  using AnimatedCloseableUI::AnimatedCloseableUI;

  std::string UIId() const override { return "RefreshSaleView"; }

  // Handed out so that the controller can attach its own button logic and listen for clicks.
  AdButtonUI& AdButton() const { return *adButton_; }
  CurrencyButtonUI& CurrencyButton() const { return *currencyButton_; }

 private:
  Part<AdButtonUI> adButton_{*this, "adButton"};
  Part<CurrencyButtonUI> currencyButton_{*this, "currencyButton"};
};

// Enable is the only entry. It prepares the view once, then refreshes the price and the ad button
// at each opening.
class RefreshSaleController {
 public:
  RefreshSaleController(FlashSaleRefresher& refresher, const ILazy<Ref<RefreshSaleView>>& view,
                        const IAdManager& ads, const IConnectionVerifier& connection)
      : refresher_(refresher), view_(view), adButton_(ads, connection) {}

  void Enable();

 private:
  void SetupView(RefreshSaleView& view);

  FlashSaleRefresher& refresher_;
  // Whether its value exists yet also tells Enable if SetupView is still to be done.
  const ILazy<Ref<RefreshSaleView>>& view_;
  AdButtonUIController adButton_;
  CurrencyInfo price_;  // that it shows
  Subscriptions subscriptions_;
};
