/*
 * Declares the section of hard currency packs and its controller. The controller takes its
 * products from the category, draws them on cards inside the view and starts purchases through the
 * shop model.
 */
#pragma once

#include "config/settings.h"
#include "shop/products/currency_products.h"
#include "shop/view/card_item_purchase_view.h"
#include "shop/view/shop_sections.h"

class IShopModel;
struct CurrencySpriteDatabase;
struct HardCurrencyPackCatalogSettings;

class ShopHardCurrencyView : public BaseShopSaleView {
 public:
  using BaseShopSaleView::BaseShopSaleView;
};

// Packs of gems, for real money. They are seen as soon as the store has told what it sells.
class ShopHardCurrencyController : public IShopSectionController {
 public:
  ShopHardCurrencyController(IShopModel& shop, const IIAPProductManagerModel& products,
                             const CurrencySpriteDatabase& pictures,
                             const ISettings<HardCurrencyPackCatalogSettings>& packs)
      : shop_(shop), category_(products), pictures_(pictures), packs_(packs) {}

  // Must come before Enable and Disable, which both use the view.
  void SetView(ShopHardCurrencyView& view) { view_ = view; }
  void Enable() override;
  void Disable() override;

 private:
  void Synchronize();
  CardItemPurchaseView& Card(size_t index);
  bool TryFill(CardItemPurchaseView& card, const HardCurrencyIAPModel& product) const;
  void Fill(CardItemPurchaseView& card, const HardCurrencyIAPModel& product) const;

  IShopModel& shop_;
  const ShopHardCurrencyCategoryModel category_;
  const CurrencySpriteDatabase& pictures_;
  const ISettings<HardCurrencyPackCatalogSettings>& packs_;
  Ref<ShopHardCurrencyView> view_;
  // Grows to the largest number of packs shown so far and does not shrink; spare cards are only
  // made inactive.
  std::vector<Ref<CardItemPurchaseView>> cards_;
  // Taps on the cards, bound once when a card is made and kept through Disable.
  Subscriptions cardEvents_;
  Subscription availability_;
};
