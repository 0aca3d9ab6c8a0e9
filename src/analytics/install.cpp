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

// The game's calendar follows the network, whose client reports to analytics and is made later. So
// this room reads the device's own clock, except where sessions are told apart.
namespace {
const IDateTimeProvider& DeviceClock() {
  static const DateTimeProvider clock;
  return clock;
}
}  // namespace

void InstallAnalytics(Scope& application, std::string journalFile) {
  application.Add<AnalyticsJournal>()
      .As<IAnalyticsServices>()
      .As<IAnalyticsService>()
      .With(std::move(journalFile))
      .WithExisting(DeviceClock());
  application.Add<FirebaseAnalyticsManager>();
  application.Add<FirebaseAnalyticsLink>();
  application.Add<AnalyticsManager>()
      .As<IAnalyticsManager>()
      .As<IRemoteAdsAnalytics>()
      .As<IAppTrackingTransparencyAnalytics>()
      .As<IFirebaseManagerAnalytics>()
      .As<IFirebaseMessagingAnalytics>()
      .As<IFirebaseAuthenticatorAnalytics>()
      .As<IRemoteConfigAnalytics>()
      .WithExisting(DeviceClock());
}

static void InstallPlayStatistics(Scope& gameSession) {
  gameSession.Add<Analytics>()
      .As<IAnalytics>()
      .As<IIAPLocalAnalytics>()
      .As<ILocalAdsAnalytics>()
      .WithExisting(DeviceClock());
  gameSession.Add<PlaytimeAnalyticsModel>().As<IPlaytimeAnalyticsModel>();
  gameSession.Add<SessionTimeModel>().As<ISessionTimeModel>();
  gameSession.Add<PlayerEngagementModel>().As<IPlayerEngagementModel>();
}

Feature AnalyticsDoor() { return {.session = InstallPlayStatistics}; }
