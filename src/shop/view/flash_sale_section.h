#pragma once

#include "shop/view/refresh_timer.h"
#include "shop/view/sale_item_controller.h"
#include "shop/view/shop_sections.h"

class ExtraPointCallbackProvider;
class FlashSaleModel;
class RefreshSaleController;

// On the sign of the flash sale: how long its stock stays, and the button that brings new stock,
// for gems, for an ad, or after the question which. There is no button for nothing.
class ShopSaleWithRefreshButton : public View {
 public:
  using View::View;

  Text& TimerText() const { return *timerText_; }
  DynamicCostButtonUI& CostButton() const { return *costButton_; }
  void SetCostType(DynamicCostType type);

  Event<> OnClick;

  void OnCreated() override;

 private:
  Part<Text> timerText_{*this, "timerText"};
  Part<DynamicCostButtonUI> costButton_{*this, "dynamicCostButton"};
  Part<ColoredButtonUI> twoOptionButton_{*this, "twoOptionButton"};
};

class FlashSaleView : public BaseShopSaleView {
 public:
  using BaseShopSaleView::BaseShopSaleView;

  ShopSaleWithRefreshButton& TopBar() const { return *topBar_; }
  void SetLoadingActive(bool isLoading) override;

 private:
  Part<ShopSaleWithRefreshButton> topBar_{*this, "topBar"};
};

// What the player could use just now.
class ShopFlashSaleController : public IShopSectionController {
 public:
  ShopFlashSaleController(FlashSaleModel& model, const SaleCardTools& tools,
                          const TimeFormatter& times, RefreshSaleController& refreshPopup,
                          ExtraPointCallbackProvider& eventPoints);

  void SetView(FlashSaleView& view);
  void Enable() override;
  void Disable() override;

 private:
  void Synchronize(bool isAnimated);
  void ShowRefreshButton();
  void HandleRefreshRequest();
  void HandlePurchase(SaleItemController& card);
  void HandleAdPurchase(SaleItemController& card);
  void GiveEventPoints(const ItemPurchaseData& item, const SaleItemController& card);

  FlashSaleModel& model_;
  const SaleCardTools& tools_;
  RefreshSaleController& refreshPopup_;
  ExtraPointCallbackProvider& eventPoints_;
  Ref<FlashSaleView> view_;
  SaleCards cards_;
  RefreshTimer timer_;
  std::unique_ptr<DynamicCostButtonUIController> refreshButton_;
  CurrencyInfo refreshPrice_;  // that it shows
  Subscriptions viewEvents_;
  Subscriptions subscriptions_;
};
