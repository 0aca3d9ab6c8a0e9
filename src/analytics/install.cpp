#include "analytics/install.h"

#include "analytics/analytics_crash_handler.h"
#include "analytics/analytics_journal.h"
#include "analytics/analytics_manager.h"
#include "analytics/developer_user_detection_model.h"
#include "analytics/firebase_analytics_manager.h"
#include "analytics/local_analytics.h"
#include "analytics/player_engagement_model.h"
#include "analytics/playtime_analytics_model.h"
#include "analytics/session_time_model.h"
#include "base/scope.h"
#include "config/add_settings.h"
#include "online/firebase_analytics.h"
#include "online/firebase_manager.h"
#include "toolkit/clocks.h"

// Reports bear the time of the device: the game's calendar follows the network, whose client
// reports here and is made later.
void InstallAnalytics(Scope& application, std::string journalFile) {
  application.Add<AnalyticsJournal>().As<IAnalyticsServices>().As<IAnalyticsService>().With(
      std::move(journalFile));
  application.Add<AnalyticsCrashHandler>();
  application.Add<FirebaseAnalyticsManager>();
  application.Add<FirebaseAnalyticsLink>();
  application.Add<AnalyticsManager>()
      .As<IAnalyticsManager>()
      .As<IRemoteAdsAnalytics>()
      .As<IAppTrackingTransparencyAnalytics>()
      .As<IFirebaseManagerAnalytics>()
      .As<IFirebaseMessagingAnalytics>()
      .As<IFirebaseAuthenticatorAnalytics>()
      .As<IRemoteConfigAnalytics>();
}

static void InstallDeveloperDetection(Scope& services) {
  AddSettings<RemoteDeveloperSettings>(services);
  services
      .AddMadeBy<DeveloperUserDetectionModel>([](Scope& scope) {
        auto detection = std::make_unique<DeveloperUserDetectionModel>(
            scope.Get<IFirebaseManager>().Auth(), scope.Get<RemoteDeveloperSettings>(),
            scope.Has<DeveloperMachine>());
        scope.Get<IAnalyticsManager>().SetDeveloperDetection(*detection);
        return detection;
      })
      .As<IDeveloperDetectionModel>();
}

static void InstallPlayStatistics(Scope& gameSession) {
  auto& deviceClock = gameSession.Parent()->Get<IDateTimeProvider>();
  gameSession.Add<Analytics>()
      .As<IAnalytics>()
      .As<IIAPLocalAnalytics>()
      .As<ILocalAdsAnalytics>()
      .WithExisting(deviceClock);
  gameSession.Add<FirebaseUserPropertyManager>();
  gameSession.Add<PlaytimeAnalyticsModel>().As<IPlaytimeAnalyticsModel>();
  gameSession.Add<SessionTimeModel>().As<ISessionTimeModel>();
  gameSession.Add<PlayerEngagementModel>().As<IPlayerEngagementModel>();
}

Feature AnalyticsDoor() {
  return {.services = InstallDeveloperDetection, .session = InstallPlayStatistics};
}
