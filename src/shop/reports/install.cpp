/*
 * Registers the purchase reports: the provider and the categorization for the session, the user
 * properties for each map.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "persistence/game_save_data.h"
#include "shop/reports/player_categorization_game_interaction_model.h"
#include "shop/reports/user_properties_manager.h"

static void InstallPurchaseReports(Scope& session) {
  // The save's own object is registered, not a copy, so totals written to it stay in the save.
  session.AddExisting(*session.Get<GameSaveData>().userPropertiesData);
  session.Add<IAPPurchaseInfoProvider>();
  session.Add<PlayerCategorizationGameInteractionModel>();
}

static void InstallUserProperties(Scope& map) {
  map.Add<UserPropertiesManager>();
  map.Get<Starts>().Add<UserPropertiesManager>();
}

Feature ReportsDoor() {
  return {.session = InstallPurchaseReports, .mapModels = InstallUserProperties};
}
