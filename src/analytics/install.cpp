#include "analytics/install.h"

#include "analytics/analytics_journal.h"
#include "analytics/analytics_manager.h"
#include "analytics/firebase_analytics_manager.h"
#include "analytics/local_analytics.h"
#include "analytics/player_engagement_model.h"
#include "analytics/playtime_analytics_model.h"
#include "analytics/session_time_model.h"
#include "base/scope.h"
#include "toolkit/clocks.h"

// Reports bear the time of the device: the game's calendar follows the network, whose client
// reports here and is made later.
void InstallAnalytics(Scope& application, std::string journalFile) {
  application.Add<AnalyticsJournal>().As<IAnalyticsServices>().As<IAnalyticsService>().With(
      std::move(journalFile));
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

static void InstallPlayStatistics(Scope& gameSession) {
  auto& deviceClock = gameSession.Parent()->Get<IDateTimeProvider>();
  gameSession.Add<Analytics>()
      .As<IAnalytics>()
      .As<IIAPLocalAnalytics>()
      .As<ILocalAdsAnalytics>()
      .WithExisting(deviceClock);
  gameSession.Add<PlaytimeAnalyticsModel>().As<IPlaytimeAnalyticsModel>();
  gameSession.Add<SessionTimeModel>().As<ISessionTimeModel>();
  gameSession.Add<PlayerEngagementModel>().As<IPlayerEngagementModel>();
}

Feature AnalyticsDoor() { return {.session = InstallPlayStatistics}; }
