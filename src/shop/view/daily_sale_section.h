/*
 * Declares the view and controller of the daily sale, and the base view for sections that show a
 * refresh timer.
 */
#pragma once

#include "shop/view/refresh_timer.h"
#include "shop/view/sale_item_controller.h"
#include "shop/view/shop_sections.h"

class DailySaleModel;

// A section with a time on its sign.
class TimedSaleView : public BaseShopSaleView {
 public:
  using BaseShopSaleView::BaseShopSaleView;

  Text& RefreshTimer() const { return *refreshTimer_; }

 private:
  Part<Text> refreshTimer_{*this, "refreshTimer"};
};

class DailySaleView : public TimedSaleView {
 public:
  using TimedSaleView::TimedSaleView;
};

// The same things every day, one of each.
class ShopDailySaleController : public IShopSectionController {
 public:
  ShopDailySaleController(DailySaleModel& model, const SaleCardTools& tools,
                          const TimeFormatter& times);

  // Call it before Enable: it gives the cards their place and binds their taps.
  void SetView(DailySaleView& view);
  void Enable() override;
  void Disable() override;

  const CardItemPurchaseView* FindCard(int itemId) const { return cards_.Find(itemId); }

 private:
  void Synchronize();
  void HandlePurchase(SaleItemController& card);
  void HandleAdPurchase(SaleItemController& card);

  DailySaleModel& model_;
  const SaleCardTools& tools_;
  Ref<DailySaleView> view_;
  // Declared above cardEvents_, so the subscriptions to the cards are destroyed before the cards.
  SaleCards cards_;
  RefreshTimer timer_;
  // Made in SetView and left alone by Disable, so that a section enabled again still hears its
  // cards.
  Subscriptions cardEvents_;
  Subscriptions subscriptions_;
};
