/*
 * Registers the settings, pictures, models and start steps of the economy, and bundles the install
 * functions into one Feature, with one function for each of four scopes: application, services,
 * session and map. Wallets, level and energy belong to the session, while rewards, unlocks and
 * super charge are added anew for each map. Start steps are lambdas without captures that take
 * what they need from the scope they are given, so a step can name a model that is registered
 * after it.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "config/add_settings.h"
#include "config/remote_facade.h"
#include "economy/collect_announcer.h"
#include "economy/energy/energy_model.h"
#include "economy/gifts/remote_reward_handler.h"
#include "economy/gifts/remote_reward_model.h"
#include "economy/level/level_model.h"
#include "economy/player.h"
#include "economy/rewards/amount_sprite_databases.h"
#include "economy/rewards/currency_sprite_database.h"
#include "economy/rewards/reward_manager_model.h"
#include "economy/rewards/reward_sprites.h"
#include "economy/shop/shop_layout_settings.h"
#include "economy/shop/shop_state_provider.h"
#include "economy/smart_rewards/live_ops_smart_model.h"
#include "economy/smart_rewards/reward_resolver.h"
#include "economy/super_charge/super_charge_analytics_model.h"
#include "economy/super_charge/super_charge_database.h"
#include "economy/super_charge/super_charge_model.h"
#include "economy/unlocks/feature_segmenter_model.h"
#include "economy/unlocks/feature_unlock_model.h"
#include "economy/wallets/currency_spent_analytics.h"
#include "economy/wallets/hard_currency_settings.h"
#include "economy/wallets/wallet_reports.h"
#include "economy/wallets/wallets_provider_model.h"
#include "persistence/game_context_data.h"
#include "toolkit/resources_database.h"

namespace {

void InstallEconomyPictures(Scope& application) {
  AddDatabase<CurrencySpriteDatabase>(application);
  AddDatabase<EnergySpriteDatabase>(application);
  AddDatabase<ExperienceSpriteDatabase>(application);
  AddDatabase<SuperChargeDatabase>(application);
}

void InstallEconomySettings(Scope& services) {
  // The name is a template argument and so part of the type: facades with different names are
  // different types, even for the same settings.
  AddSettings<RemoteFacade<HardCurrencySettings, "hardCurrencySettings">>(services);
  AddSettings<RemoteFacade<EnergySettings, "energySettings">>(services);
  AddSettings<RemoteFacade<LevelProgressionSettings, "levelProgressionSettings">>(services);
  AddSettings<RemoteFacade<ShopLayoutCatalogSettings, "shopLayoutSettings">>(services);
  AddSettings<RemoteFacade<SuperChargeSettings, "superChargeSettings">>(services);
  AddSettings<RemoteLiveOpsSmartRewardConsumerSettings>(services);
  // Does not go through AddSettings: the type makes its own bindings, and is then offered under
  // the settings interface of its catalog.
  RemoteFeatureUnlockCatalogSettings::Bind(services.Get<SettingsBindings>());
  services.Add<RemoteFeatureUnlockCatalogSettings>().As<ISettings<FeatureUnlockCatalogSettings>>();
}

void InstallPlayer(Scope& session) {
  // Asked for at once and not in a start step, so the player's data must be in the session before
  // this function runs.
  PlayerData& data = session.Get<PlayerData>();
  session.Add<WalletsProviderModel>().As<IWalletsProvider>();
  session.Add<LevelModel>().As<ILevelModel>().WithExisting(data.level.OrNew());
  session.Add<EnergyModel>().As<IEnergyModel>().WithExisting(data.energy.OrNew());
  session.Add<Player>();
  session.Add<ShopStateProvider>();
  session.Add<RewardSprites>();

  session.Add<CurrencySpentAnalytics>().As<ICurrencySpentAnalytics>();
  session.Add<PlaytimeWalletListener>();
  session.Add<PlayerWalletAnalyticsModel>().As<IPlayerWalletAnalyticsModel>();
  session.Add<SuperChargeAnalyticsModel>();

  Starts& starts = session.Get<Starts>();
  // The id comes from the scope handed to the step, not from the session of the installation, so
  // the wallets learn the context that is being started.
  starts.Add<IWalletsProvider>([](Scope& context) {
    context.Get<IWalletsProvider>().HandleGameContextChange(context.Get<GameContextData>().id);
  });
  starts.Add<Player>();
}

// Level and energy outlive the map; each one tells them who its own are, and starts them anew.
void InstallPlayerOnMap(Scope& map) {
  Starts& starts = map.Get<Starts>();
  // EnergyModel belongs to the session, but the unlock model to the map. Without this step a
  // second map would leave it with the unlock model of the first.
  starts.Add<Joined<IEnergyModel>>([](Scope& scope) {
    auto& energy = scope.Get<EnergyModel>();
    energy.UpdateFeatureUnlockModel(scope.Get<IFeatureUnlockModel>());
    energy.UpdateTutorialStepStateProvider(scope.Get<ITutorialStepStateProvider>());
  });
  starts.Add<Joined<ILevelModel>>([](Scope& scope) {
    // The same holds for the reward manager, which InstallRewards adds for each map.
    scope.Get<LevelModel>().UpdateRewardManagerModel(scope.Get<IRewardManagerModel>());
  });
  // Registered under the interface, but fetched as the class, since IEnergyModel has no
  // Initialize; the level below does the same.
  starts.Add<IEnergyModel>([](Scope& scope) { scope.Get<EnergyModel>().Initialize(); });
  starts.Add<ILevelModel>([](Scope& scope) { scope.Get<LevelModel>().Initialize(); });
}

void InstallRewards(Scope& map) {
  map.Add<RewardManagerModel>().As<IRewardManagerModel>();
  map.Add<CollectAnnouncer>();
  map.Add<CurrencyFlowManagerModel>();
  // Has no start step, because its constructor already registers it with Firestore.
  map.Add<FirestoreRemoteRewardHandler>();
  // The notes of paid documents come from the player's data and not from the map's, so they still
  // hold on the next map.
  map.Add<RemoteRewardModel>().WithExisting(map.Get<PlayerData>().remoteRewardData.OrNew());

  Starts& starts = map.Get<Starts>();
  starts.Add<CurrencyFlowManagerModel>();
  starts.Add<RemoteRewardModel>();
}

// Only registers the three; none of them gets a start step here.
void InstallSmartRewards(Scope& map) {
  map.Add<LiveOpsRewardTrackSmartConnectorModel>();
  map.Add<LiveOpsRewardResolver>();
  map.Add<LiveOpsSmartModelFactory>();
}

void InstallUnlocks(Scope& map) {
  // The pointer is followed right away, so the context needs its unlock data before the map is
  // installed.
  map.AddExisting(*map.Get<GameContextData>().featureUnlockData);
  map.Add<FeatureUnlockModel>().As<IFeatureUnlockModel>();
  map.Add<FeatureSegmenterModel>().As<IFeatureSegmenterModel>();

  Starts& starts = map.Get<Starts>();
  starts.Add<IFeatureUnlockModel>(
      [](Scope& scope) { scope.Get<FeatureUnlockModel>().Initialize(); });
  starts.Add<IFeatureSegmenterModel>(
      [](Scope& scope) { scope.Get<FeatureSegmenterModel>().Initialize(); });
}

void InstallSuperCharge(Scope& map) {
  map.Add<BuffManagerModel>();
  // Here too the context must already hold its data, as the pointer is followed during
  // installation.
  map.Add<SuperChargeBuffProviderModel>().WithExisting(*map.Get<GameContextData>().superChargeData);
  map.Add<SuperChargeModel>().As<ISuperChargeModel>();

  Starts& starts = map.Get<Starts>();
  // Gives the buff provider the unlock model in a step of its own, registered ahead of the one
  // that initializes SuperChargeModel.
  starts.Add<Joined<ISuperChargeModel>>([](Scope& scope) {
    scope.Get<SuperChargeBuffProviderModel>().UpdateFeatureUnlock(scope.Get<IFeatureUnlockModel>());
  });
  starts.Add<ISuperChargeModel>([](Scope& scope) { scope.Get<SuperChargeModel>().Initialize(); });
}

// InstallPlayerOnMap comes first although its steps use the reward manager and the unlock model
// added further down; they ask for them only when they run, after all five calls.
void InstallEconomyOnMap(Scope& map) {
  InstallPlayerOnMap(map);
  InstallRewards(map);
  InstallSmartRewards(map);
  InstallUnlocks(map);
  InstallSuperCharge(map);
}

}  // namespace

// The map's steps fetch the LevelModel and EnergyModel that InstallPlayer adds, so a session has
// to be installed before its maps.
Feature EconomyDoor() {
  return {.application = InstallEconomyPictures,
          .services = InstallEconomySettings,
          .session = InstallPlayer,
          .mapModels = InstallEconomyOnMap};
}
