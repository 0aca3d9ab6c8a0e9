/*
 * Registers the offers feature with the game, scope by scope: visual tables for the application,
 * settings for the services, the order product row for the session, and models and screens for the
 * map. OffersDoor bundles these functions into one Feature. The models of the map work directly on
 * records of the saved game, so their state outlasts the map.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "config/add_settings.h"
#include "offers/bundle_badge_models.h"
#include "offers/bundle_choices.h"
#include "offers/bundle_info_manager.h"
#include "offers/bundle_offer_manager_model.h"
#include "offers/bundle_requirement_model.h"
#include "offers/bundle_selectors.h"
#include "offers/bundle_trigger_moment_manager_model.h"
#include "offers/custom_offer_linker.h"
#include "offers/order_bundle_fulfillment.h"
#include "offers/order_bundles.h"
#include "offers/view/install_views.h"
#include "persistence/game_context_data.h"
#include "shop/bundles/bundle_iap_model.h"
#include "toolkit/resources_database.h"

namespace {

void InstallOfferTables(Scope& application) {
  AddDatabase<CyclicalBundleVisualDatabase>(application);
  application.Add<BundleLooks>();
  InstallOfferTags(application);
}

void InstallOfferSettings(Scope& services) {
  AddSettings<RemoteRaffleBundleGeneralSettings>(services);
  AddSettings<RemoteProgressionBundleCatalogSettings>(services);
  AddSettings<RemoteUserCategorizationBundleCatalogSettings>(services);
  AddSettings<RemoteLiveOpsBundleCatalogSettings>(services);
  AddSettings<RemoteOrderBundleCatalogSettings>(services);
  AddSettings<RemoteOrderBundleItemRewardSettings>(services);
  AddSettings<RemoteOrderBundleBackfillRewardSettings>(services);
  AddSettings<RemoteOrderBundleTierPriceCatalogSettings>(services);
  AddSettings<RemoteBundleTriggerMomentCatalogSettings>(services);
  AddSettings<RemoteBundleTypePrioritySettings>(services);
}

void InstallOfferProducts(Scope& session) {
  // Ties products with the order prefix to OrderBundleFulfillment, which is itself added in the
  // map scope below. The session must already hold ProductRows.
  session.Get<ProductRows>().Add<BundleIAPModel, OrderBundleFulfillment>(
      BundleIAPModel::kOrderPrefix);
}

void InstallOffers(Scope& map) {
  // The save must already hold each record that is dereferenced below; the models receive the
  // record itself and write their progress into it.
  GameContextData& save = map.Get<GameContextData>();
  map.Add<OrderBundleFulfillment>();
  map.Add<BundleInfoManager>();
  map.Add<BundleOfferManagerModel>().WithExisting(*save.bundleIapManagerData);
  map.Add<MomentSources>();
  map.Add<BundleTriggerMomentManagerModel>().WithExisting(*save.bundleTriggerMomentManagerData);
  map.Add<BundleRequirementModel>().WithExisting(*save.bundleRequirementData);
  map.Add<BundleChoices>();
  map.Add<LiveOpsBundles>().As<ILiveOpsOfferableModel>();
  map.Add<CustomOfferLinker>();
  map.Add<OrderBundles>();
  // The tools are a registered type of their own, so one set, including the saved selector data,
  // is built here and passed to all selectors.
  map.Add<BundleSelectorModel::Tools>().WithExisting(*save.bundleSelectorData);
  map.Add<BundleSelectors>();
  map.Add<BundleBadges>().WithExisting(map);

  Starts& starts = map.Get<Starts>();
  // The badges bring their own start function, because they have to be registered with the badge
  // manager.
  starts.Add<BundleBadges>(
      [](Scope& scope) { scope.Get<BundleBadges>().Register(scope.Get<IBadgeManagerModel>()); });
  starts.Add<BundleOfferManagerModel>();
  // Listed ahead of the selectors: SubscribeBundle finds only moments that this model's Initialize
  // has created, and a selector that came earlier would log an error and wait for nothing.
  starts.Add<BundleTriggerMomentManagerModel>();
  starts.Add<BundleRequirementModel>();
  starts.Add<BundleSelectors>();
}

}  // namespace

// Each field names the scope whose installer it holds.
Feature OffersDoor() {
  return {.application = InstallOfferTables,
          .services = InstallOfferSettings,
          .session = InstallOfferProducts,
          .mapModels = InstallOffers,
          .mapUiControllers = InstallOfferScreens};
}
