/*
 * Registers what the models of all features share, and adds two starts to those of the map.
 */
#include "app/map_scopes.h"

#include "analytics/analytics.h"
#include "analytics/player_engagement_model.h"
#include "app/player_progress.h"
#include "base/starts.h"
#include "online/firebase_manager.h"
#include "options/game_global_settings.h"
#include "toolkit/comparisons.h"
#include "toolkit/milestone_interval.h"

void InstallMapGround(Scope& models) {
  const auto& milestones = GameGlobalSettings::SourceItemAnalytics::Intervals;
  models.Add<ComparisonEvaluator>().As<IComparisonEvaluator>();
  models.Add<MilestoneInterval>().With(
      MilestoneInterval::Intervals(std::begin(milestones), std::end(milestones)));

  auto& backend = models.Get<IFirebaseManager>();
  models.AddExisting<IFirebaseAuth>(backend.Auth());
  models.AddExisting<IFirebaseFirestore>(backend.Firestore());

  models.Add<PlayerProgress>();
  // Runs in its row of kJoinedModels. The statistics were made without knowing the map's progress,
  // so they are given it here, as soon as the first models exist.
  models.Get<Starts>().Add<Joined<PlayerProgress>>([](Scope& scope) {
    scope.Get<IAnalyticsManager>().Statistics().SetProgress(scope.Get<PlayerProgress>());
  });

  // Made with the game session; it counts from the first map on.
  models.Get<Starts>().Add<IPlayerEngagementModel>();
}
