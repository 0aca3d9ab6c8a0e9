/*
 * Registers the tables, settings, models and views of the shop, and says what is started and in
 * which order. ShopDoor hands out one function for each stage: tables for the application, remote
 * settings for the services, the store and its products for the session, payouts and counters for
 * the map. What is added on the map builds on what the session already holds, such as the store
 * listener and the product list.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "config/add_settings.h"
#include "persistence/game_context_data.h"
#include "persistence/game_session_data.h"
#include "persistence/player_data.h"
#include "shop/bundles/bundle_fulfillment.h"
#include "shop/bundles/bundle_iap_model.h"
#include "shop/bundles/bundle_products.h"
#include "shop/bundles/bundle_purchase_model.h"
#include "shop/bundles/daily_bundle_settings.h"
#include "shop/products/currency_products.h"
#include "shop/products/iap_fulfillment_factory.h"
#include "shop/products/iap_state_provider_model.h"
#include "shop/products/player_iap_tier_model.h"
#include "shop/products/reward_payouts.h"
#include "shop/purchases/iap_fulfillment_model.h"
#include "shop/purchases/iap_logger.h"
#include "shop/purchases/iap_manager_model.h"
#include "shop/purchases/iap_product_manager_model.h"
#include "shop/purchases/pending_iap_manager_model.h"
#include "shop/purchases/store_listener_model.h"
#include "shop/purchases/user_iap_data.h"
#include "shop/view/install_views.h"
#include "toolkit/resources_database.h"

namespace {

using RemotePlayerIAPTiersSettings = RemoteFacade<PlayerIAPTiersSettings, "playerIAPTiersSettings">;

void InstallShopTables(Scope& application) {
  AddDatabase<DailyBundleVisualDatabase>(application);
  InstallShopTags(application);
}

void InstallShopSettings(Scope& services) {
  AddSettings<RemoteIAPManagerSettings>(services);
  // This setting, the next one and the picture table above are needed by the constructor of
  // BundleFulfillment.
  AddSettings<RemoteBundlePropertySettings>(services);
  AddSettings<RemoteDailyBundleCatalogSettings>(services);
  AddSettings<RemotePlayerIAPTiersSettings>(services);
}

void InstallPurchases(Scope& session) {
  session.Add<ProductRows>();
  ProductRows& products = session.Get<ProductRows>();
  // Each row ties an id prefix to the model of the product and to the payout that serves it. The
  // payout classes named here are added later, on the map.
  products.Add<HardCurrencyIAPModel, CurrencyFulfillment>(".hardcurrency");
  products.Add<SoftCurrencyIAPModel, CurrencyFulfillment>(".softcurrency");
  // Order bundles come under this row too, since ".bundle.ordertier" begins with ".bundle".
  products.Add<BundleIAPModel, BundleFulfillment>(BundleIAPModel::kPrefix);

  session.AddExisting(session.Get<PlayerData>().iapData.OrNew());
  session.Add<IAPLogger>();
  session.Add<StoreListener>().As<IVantorelStoreListener>();
  session.Add<IAPProductManagerModel>().As<IIAPProductManagerModel>();
  session.Add<IAPFulfillmentModel>().As<IIAPFulfillmentModel>();
  // The data is dereferenced at once, so pendingIAPData must be set before the session is
  // installed.
  session.Add<PendingIAPManagerModel>().As<IPendingIAPManagerModel>().WithExisting(
      *session.Get<GameSessionData>().pendingIAPData);
  session.Add<IAPManager>().As<IIAPManager>();
  InstallShopSessionViews(session);

  session.Get<Starts>().Add<IAPManager>([](Scope& scope) {
    scope.Get<IIAPProductManagerModel>();  // hears first that the store is open
    // The result is dropped: the call is there so that the model exists before the manager starts.
    scope.Get<IPendingIAPManagerModel>();
    StartShopSessionViews(scope);
    // Comes last, so that the models and views above are in place when the manager begins its
    // work.
    scope.Get<IAPManager>().Initialize();
  });
}

void InstallPurchasesOnMap(Scope& map) {
  // BundleFulfillment below keeps a reference to it.
  map.Add<PurchasedRewards>();
  map.Add<CurrencyFulfillment>();
  map.Add<ItemFulfillment>();
  map.Add<BundleFulfillment>();
  map.Add<IAPFulfillmentFactory>().WithExisting(map);

  map.Add<IAPStateProvider>().As<IIAPStateProvider>();
  // Its store, products and pending purchases come from the session, its state from the line
  // above.
  map.Add<StoreCounter>();
  map.Add<IAPPurchaseCountModel>().As<IIAPPurchaseCountModel>();
  map.Add<PlayerIAPTierModel>().As<IPlayerIAPTierModel>().WithExisting(
      *map.Get<GameContextData>().playerIAPTierData);

  Starts& starts = map.Get<Starts>();
  // Started without a function of its own, while the three below have to call Initialize.
  starts.Add<IAPFulfillmentFactory>();
  // Listed under the interface, but Initialize is reached through the class itself.
  starts.Add<IIAPStateProvider>([](Scope& scope) { scope.Get<IAPStateProvider>().Initialize(); });
  starts.Add<IIAPPurchaseCountModel>(
      [](Scope& scope) { scope.Get<IAPPurchaseCountModel>().Initialize(); });
  starts.Add<IPlayerIAPTierModel>(
      [](Scope& scope) { scope.Get<PlayerIAPTierModel>().Initialize(); });
}

}  // namespace

Feature ShopDoor() {
  // The designators must keep the order in which Feature declares its members.
  return {.application = InstallShopTables,
          .services = InstallShopSettings,
          .session = InstallPurchases,
          .mapModels = InstallPurchasesOnMap,
          .mapControllers = InstallShopSections};
}
