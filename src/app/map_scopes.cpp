#include "app/map_scopes.h"

#include "analytics/player_engagement_model.h"
#include "app/map_persistence_manager_model.h"
#include "app/map_stand_ins.h"
#include "app/start_order.h"
#include "map/install.h"

namespace {
// Made with the game session; it counts from the first map on.
void StartPlayerEngagement(Scope& models) { models.Get<Starts>().Add<IPlayerEngagementModel>(); }
}  // namespace

// One line for each feature that has something on a map.
MapInstallers AllMapInstallers() {
  return {
      .views = {InstallMapViews},
      .models = {InstallMapPersistence, StartPlayerEngagement, InstallMapModels,
                 InstallMapStandIns},
      .controllers = {},
      .uiControllers = {},
  };
}
