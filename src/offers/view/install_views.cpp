/*
 * Registers the offer views with the application's templates and sets up the offer controllers of
 * a map. InstallOfferTags ties tag names to view classes. InstallOfferScreens puts the popups and
 * controllers into the map's scope and queues what has to run at its start. The shelf joins the
 * shop's rows in that start step, not during installation.
 */
#include "offers/view/install_views.h"

#include "base/starts.h"
#include "offers/view/bundle_badge_controllers.h"
#include "offers/view/bundle_iap_ui_controller.h"
#include "offers/view/offer_shelf.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

void InstallOfferTags(Scope& application) {
  Templates& templates = application.Get<Templates>();
  templates.Register<IAPBundleOfferUIView>("IAPBundleOfferUIView");
  templates.Register<IAPBundleOfferState>("IAPBundleOfferState");
  templates.Register<BundleOneTimeOfferUIView>("BundleOneTimeOfferUIView");
  templates.Register<CyclicalBundleSectionView>("CyclicalBundleSectionView");
  templates.Register<ShopCyclicalBundleUIView>("ShopCyclicalBundleUIView");
  templates.Register<OpenIAPBundleBadgeUIView>("OpenIAPBundleBadgeUIView");
}

void InstallOfferScreens(Scope& map) {
  Object& popups = map.Get<PersistentUIView>().PopupsBehindTopbarContainer();
  RegisterComponentInResourcesLazy<IAPBundleOfferUIView>(map, "Shop/IAPBundleOfferUIView", popups);
  RegisterComponentInResourcesLazy<BundleOneTimeOfferUIView>(map, "Shop/BundleOneTimeOfferUIView",
                                                             popups);
  map.Add<BundleIAPUIController>();
  map.Add<BundleBadgesController>();
  map.Add<OfferShelf>();
  map.Get<Starts>().Add<BundleIAPUIController>();
  // ShopSectionRows is looked up when the start runs, so it need not be in the scope yet while
  // this function installs.
  map.Get<Starts>().Add<BundleBadgesController>([](Scope& scope) {
    scope.Get<BundleBadgesController>().Initialize();
    scope.Get<OfferShelf>().AddTo(scope.Get<ShopSectionRows>());
  });
}
