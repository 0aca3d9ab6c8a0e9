/*
 * Registers the live events with the rest of the game: databases and tags for the application,
 * settings for the services, models and screens for the map. LiveopsDoor only fills in a Feature
 * with these steps, and whoever holds it calls them with the fitting scope. Within the map, the
 * settings provider feeds the model factories, and the list of starts brings the provider and the
 * manager to life.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "config/add_settings.h"
#include "config/remote_facade.h"
#include "economy/unlocks/feature_unlocks.h"
#include "liveops/avatars.h"
#include "liveops/kinds/event_points/gem_prices.h"
#include "liveops/kinds/new_board/install_boards.h"
#include "liveops/live_ops_manager_model.h"
#include "liveops/live_ops_priority_trigger_manager.h"
#include "liveops/settings/live_ops_settings_provider.h"
#include "liveops/view/install_views.h"
#include "liveops/visuals.h"
#include "offers/live_ops_offerable.h"
#include "persistence/game_session_data.h"
#include "toolkit/resources_database.h"

namespace {

void InstallLiveOpsSettings(Scope& services) {
  auto& bindings = services.Get<SettingsBindings>();
  // Binds the schedule family to the very type that MakeLiveOpsCalendar takes, so the two have to
  // change together.
  bindings.Bind<LiveOpsTemplateScheduleCatalogSettings>(SettingsFamily::Schedule);
  bindings.Bind<LiveOpsTemplateBalanceCatalogSettings>(SettingsFamily::Balance);
  bindings.Bind<LiveOpsTemplateIAPCatalogSettings>(SettingsFamily::IAP);
  bindings.Bind<LiveOpsTemplateSettings>(SettingsFamily::Template);
  AddSettings<RemoteFacade<LiveOpsForceEndSettings, "liveOpsForceEndSettings">>(services);

  // Read by the first map, when the configuration is complete.
  services.AddMadeBy<LiveOpsSettingsFamilies>([](Scope& scope) {
    return std::make_unique<LiveOpsSettingsFamilies>(
        LiveOpsSettingsFamilies::Of(scope.Get<RemoteSettings>()));
  });
}

void InstallLiveOpsModels(Scope& map) {
  InstallEventBoards(map);
  // Dereferenced right here and not in a factory, so the session data must hold its
  // liveOpsManagerData before the map's models are installed.
  map.AddExisting(*map.Get<GameSessionData>().liveOpsManagerData);
  map.Add<LiveOpsSettingsProvider>();
  map.Add<LiveOpsDateNotifierModel>();
  map.AddMadeBy<LiveOpsIAPModelFactory>([](Scope& scope) {
    // TryGet, unlike the Get before it, lets this factory be built on a map that has no offerable
    // model.
    return std::make_unique<LiveOpsIAPModelFactory>(scope.Get<LiveOpsSettingsProvider>(),
                                                    scope.TryGet<ILiveOpsOfferableModel>());
  });
  map.AddMadeBy<LiveOpsModelFactory>([](Scope& scope) {
    return std::make_unique<LiveOpsModelFactory>(scope, scope.Get<LiveOpsSettingsProvider>(),
                                                 scope.Get<LiveOpsIAPModelFactory>(),
                                                 scope.Get<LiveOpsSmartModelFactory>());
  });
  map.Add<LiveOpsManagerModel>();
  map.Add<LiveOpsPriorityTriggerManager>();
  // Offered under its interface, so that those who ask for prices need not know the class.
  map.Add<LiveOpsGemPrices>().As<ILiveOpsGemPrices>();

  Starts& starts = map.Get<Starts>();
  // Listed ahead of the manager, since both model factories above are built on this provider.
  starts.Add<LiveOpsSettingsProvider>();
  starts.Add<LiveOpsManagerModel>();
  starts.Add<Late<LiveOpsManagerModel>>(
      [](Scope& scope) { scope.Get<LiveOpsManagerModel>().LateInitialize(); });
  // Passes on the template ids that the manager knows, and is therefore listed after both of the
  // manager's own starts. Unlocks are cleared by what is absent from these ids, so an incomplete
  // set could cost a template its unlock.
  starts.Add<Late<IFeatureUnlockModel>>([](Scope& scope) {
    scope.Get<IFeatureUnlockModel>().ClearAbsentLiveOpsTemplates(
        scope.Get<LiveOpsManagerModel>().LiveOpsTemplateIds());
  });
}

}  // namespace

Feature LiveopsDoor() {
  return {.application =
              [](Scope& app) {
                // The databases go into the application's scope and not the map's, so they are not
                // tied to the life of a single map.
                app.Add<LiveOpsVisualsDatabase>();
                AddDatabase<LiveOpsAvatarDatabase>(app);
                InstallLiveOpsTags(app);
              },
          .services = InstallLiveOpsSettings,
          .mapModels = InstallLiveOpsModels,
          .mapUiControllers = InstallLiveOpsScreens};
}
