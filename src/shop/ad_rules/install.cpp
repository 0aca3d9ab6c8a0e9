/*
 * Registers the rules for ads: the model that starts the ads as a service, and the overrides with
 * each map's models. Because the service is not created with the map, a start step hands it that
 * map's lessons and shop.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "progress/tutorial_step_state_provider.h"
#include "shop/ad_rules/ad_manager_initialization_model.h"
#include "shop/ad_rules/ad_overrides.h"
#include "shop/shop.h"

static void InstallAdRules(Scope& map) {
  map.Add<UserAdOverrideManagerModel>().As<IUserAdOverrideManagerModel>();

  Starts& starts = map.Get<Starts>();
  starts.Add<IUserAdOverrideManagerModel>();
  starts.Add<Joined<IAdManagerInitializationModel>>([](Scope& scope) {
    // Has to run for every map, or the service would go on watching the lessons and the shop of
    // the one before.
    scope.Get<AdManagerInitializationModel>().UpdateDependencies(
        scope.Get<ITutorialStepStateProvider>(), &scope.Get<IShopModel>());
  });
}

Feature AdRulesDoor() {
  return {.services =
              [](Scope& services) {
                services.Add<AdManagerInitializationModel>().As<IAdManagerInitializationModel>();
              },
          .mapModels = InstallAdRules};
}
