/*
 * Wires the shop's screen into its scopes. The application scope gets view types paired with
 * template names. The map scope gets the section controllers and their rows, the two popups, the
 * bottom bar button and the controllers over them. ShopController later looks a section's row up
 * to build its shelf, so a section needs both its controller and its row here. Work that needs the
 * finished scope is left to functions handed to Starts.
 */
#include "shop/view/install_shelves.h"

#include "base/starts.h"
#include "hud/view/bottom_bar_view.h"
#include "hud/view/persistent_ui_controller.h"
#include "hud/view/popups/not_enough_currency_popup.h"
#include "shop/shop.h"
#include "shop/view/currency_section.h"
#include "shop/view/daily_bundle_section.h"
#include "shop/view/daily_sale_section.h"
#include "shop/view/flash_sale_section.h"
#include "shop/view/open_shop_button.h"
#include "shop/view/refresh_sale_popup.h"
#include "shop/view/shop_controller.h"
#include "shop/view/shop_view.h"
#include "shop/view/treasure_section.h"
#include "ui/view/persistent_ui_view.h"

void InstallShelfTags(Scope& application) {
  Templates& templates = application.Get<Templates>();
  templates.Register<ShopView>("ShopView");
  templates.Register<OpenShopButton>("OpenShopButton");
  templates.Register<RefreshSaleView>("RefreshSaleView");
  templates.Register<CardItemPurchaseView>("CardItemPurchaseView");
  templates.Register<ShopPromoTag>("ShopPromoTag");
  templates.Register<ShopSaleWithRefreshButton>("ShopSaleWithRefreshButton");
  templates.Register<RandomTreasureRewardView>("RandomTreasureRewardView");
  templates.Register<DailySaleView>("DailySaleView");
  templates.Register<FlashSaleView>("FlashSaleView");
  templates.Register<DailyBundleSectionView>("DailyBundleSectionView");
  templates.Register<ShopDailyBundleUIView>("ShopDailyBundleUIView");
  templates.Register<ShopBundleCardView>("ShopBundleCardView");
  templates.Register<ShopHardCurrencyView>("ShopHardCurrencyView");
}

// Adds the controllers, then one row for each section, tying the section's key to its view type,
// controller type and resource path. ShopController finds a row by that key and calls its make.
// For example, ShopSection::DailySale leads to DailySaleView under "Shop/DailySaleView". A section
// that the shop lists without a row here is logged and left out.
static void InstallSections(Scope& map) {
  map.Add<SaleCardTools>();
  map.Add<RandomTreasureRewardController>();
  map.Add<ShopDailySaleController>();
  map.Add<ShopFlashSaleController>();
  map.Add<ShopDailyBundleSectionController>();
  map.Add<ShopHardCurrencyController>();

  // Get, not Add: the rows must already be in reach of this scope. InstallShopSections adds them,
  // so it has to come first.
  ShopSectionRows& rows = map.Get<ShopSectionRows>();
  rows.Add<RandomTreasureRewardView, RandomTreasureRewardController>(
      map, ShopSection::RandomTreasure, "Shop/RandomTreasureRewardView");
  rows.Add<DailySaleView, ShopDailySaleController>(map, ShopSection::DailySale,
                                                   "Shop/DailySaleView");
  rows.Add<FlashSaleView, ShopFlashSaleController>(map, ShopSection::FlashSale,
                                                   "Shop/FlashSaleView");
  rows.Add<DailyBundleSectionView, ShopDailyBundleSectionController>(
      map, ShopSection::PermanentBundles, "Shop/DailyBundleSectionView");
  rows.Add<ShopHardCurrencyView, ShopHardCurrencyController>(map, ShopSection::HardCurrency,
                                                             "Shop/ShopHardCurrencyView");
}

void InstallShelves(Scope& map) {
  const PersistentUIView& ui = map.Get<PersistentUIView>();
  // Both popups share one container, so the refresh popup and the shop window have the same
  // parent.
  RegisterComponentInResourcesLazy<ShopView>(map, "Shop/ShopView",
                                             ui.PopupsBehindTopbarContainer());
  RegisterComponentInResourcesLazy<RefreshSaleView>(map, "Shop/RefreshSaleView",
                                                    ui.PopupsBehindTopbarContainer());
  // The parent is given as a function of the scope, which looks up the bottom bar's slot for the
  // shop.
  AddShownView<OpenShopButton>(map, "Shop/OpenShopButton", [](Scope& scope) -> Object& {
    return scope.Get<BottomBarView>().ShopSlot();
  });
  InstallSections(map);
  map.Add<RefreshSaleController>();
  map.Add<ShopController>();
  map.Add<OpenShopButtonUIController>();
  map.Add<ShopButtonGoldenStateController>();

  Starts& starts = map.Get<Starts>();
  // Initialize is what subscribes the button to changes in the sale and first shows its mark.
  // Constructing the controller alone does neither.
  starts.Add<OpenShopButtonUIController>([](Scope& scope) {
    scope.Get<OpenShopButtonUIController>().Initialize();
    // Whoever lacks gems is led here.
    scope.Get<NotEnoughCurrencyPopupUIController>().SetShopModel(scope.Get<IShopModel>());
    // The gem counter of the persistent UI gets the same shop model as the popup above.
    scope.Get<PersistentUIController>().HardCurrencyUIController().SetShopModel(
        scope.Get<IShopModel>());
  });
  // Unlike the button's controller, this one is given no function of its own to run.
  starts.Add<ShopButtonGoldenStateController>();
}
