#include "app/map_scopes.h"

#include "analytics/player_engagement_model.h"
#include "app/map_persistence_manager_model.h"
#include "app/stand_ins.h"
#include "app/start_order.h"
#include "features/game_global_settings.h"
#include "map/install.h"
#include "online/firebase_manager.h"
#include "toolkit/comparisons.h"
#include "toolkit/milestone_interval.h"

namespace {
// What models of several features ask for.
void InstallSharedTools(Scope& models) {
  const auto& milestones = GameGlobalSettings::SourceItemAnalytics::Intervals;
  models.Add<ComparisonEvaluator>().As<IComparisonEvaluator>();
  models.Add<MilestoneInterval>().With(
      MilestoneInterval::Intervals(std::begin(milestones), std::end(milestones)));

  auto& backend = models.Get<IFirebaseManager>();
  models.AddExisting<IFirebaseAuth>(backend.Auth());
  models.AddExisting<IFirebaseFirestore>(backend.Firestore());
}

// Made with the game session; it counts from the first map on.
void StartPlayerEngagement(Scope& models) { models.Get<Starts>().Add<IPlayerEngagementModel>(); }
}  // namespace

// One line for each feature that has something on a map.
MapInstallers AllMapInstallers() {
  return {
      .views = {InstallMapViews},
      .models = {InstallSharedTools, InstallMapPersistence, StartPlayerEngagement, InstallMapModels,
                 InstallMapStandIns},
      .controllers = {},
      .uiControllers = {},
  };
}
