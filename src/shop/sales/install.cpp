/*
 * Wires the shop's sales into the game as one feature, with a function for each scope that it
 * fills. The sale models work on records inside the save, and the flash sale's refresher and model
 * share one of them. Models are first added to the scope of the map; some are then also entered in
 * Starts.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "config/add_settings.h"
#include "economy/energy/energy_ad_override_manager_model.h"
#include "persistence/game_context_data.h"
#include "shop/bundles/daily_bundle_manager_model.h"
#include "shop/economy_chart_settings.h"
#include "shop/products/hard_currency_packs.h"
#include "shop/sales/daily_sale_model.h"
#include "shop/sales/flash_sale_model.h"
#include "shop/sales/flash_sale_stock_factory.h"
#include "shop/shop_model.h"
#include "shop/treasure/random_treasure_reward_purchase.h"
#include "shop/treasure/random_treasure_state_manager.h"
#include "shop/treasure/random_treasure_trigger_model.h"
#include "shop/view/install_shelves.h"

namespace {

void InstallSaleSettings(Scope& services) {
  AddSettings<RemoteDailySaleSettings>(services);
  AddSettings<RemoteFlashSaleSettings>(services);
  AddSettings<RemoteFlashSalePricesCatalogSettings>(services);
  AddSettings<RemoteFlashSaleRefreshSettings>(services);
  AddSettings<RemoteRandomTreasureSettings>(services);
  AddSettings<RemoteHardCurrencyPackCatalogSettings>(services);
  AddSettings<RemoteEconomyChartSettings>(services);
}

void InstallSales(Scope& map) {
  // A save without shop data gets a new record here. The models below are bound to parts of it, so
  // this comes first.
  ShopData& data = map.Get<GameContextData>().shopData.OrNew();
  map.Add<SaleCounter>();
  map.Add<DailySaleModel>().WithExisting(data.dailyShopData);
  map.Add<FlashSaleStockFactory>();
  map.Add<FlashSaleRefresher>().WithExisting(data.flashShopData);
  map.Add<FlashSaleModel>().WithExisting(data.flashShopData);
  map.Add<DailyBundleManagerModel>().WithExisting(*map.Get<GameContextData>().dailyBundleData);
  map.Add<ShopModel>().As<IShopModel>().WithExisting(data);

  Starts& starts = map.Get<Starts>();
  // Entered under the interface, but Initialize is called on the concrete class, which the lambda
  // fetches.
  starts.Add<IShopModel>([](Scope& scope) { scope.Get<ShopModel>().Initialize(); });
  starts.Add<FlashSaleModel>();
}

void InstallTreasure(Scope& map) {
  map.Add<RandomTreasureGenerator>();
  map.Add<RandomTreasureTriggerModel>();
  // Unlike the shop data, this record is not created on demand: the save must already hold it.
  map.Add<RandomTreasureStateManager>().WithExisting(
      *map.Get<GameContextData>().randomTreasureData);
  map.Add<RandomTreasureRewardPurchase>();
  map.Get<Starts>().Add<RandomTreasureStateManager>();
}

void InstallSaleModels(Scope& map) {
  InstallSales(map);
  InstallTreasure(map);
  map.Add<EnergyAdOverrideManagerModel>();
  map.Get<Starts>().Add<EnergyAdOverrideManagerModel>();
}

}  // namespace

// Installs nothing by itself; it only hands over the functions.
Feature SalesDoor() {
  return {.application = InstallShelfTags,
          .services = InstallSaleSettings,
          .mapModels = InstallSaleModels,
          .mapUiControllers = InstallShelves};
}
