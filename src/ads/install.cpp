/*
 * Wires the ad and reminder classes into three scopes and hands the result out as one Feature. The
 * application scope gets the two ad placement views, the services scope the settings, provider,
 * manager and notice boards, and the session scope the notifications. A start step in the session
 * then takes the IAdManager from the services and gives it the session's analytics.
 */
#include "ads/ads_analytics_settings.h"
#include "ads/applovin_ad_provider.h"
#include "ads/mediation_debugger.h"
#include "ads/placements/ad_placement.h"
#include "ads/placements/anzu_manager.h"
#include "ads/push_notification_manager.h"
#include "ads/reminders/local_notifications.h"
#include "ads/reminders/notification_centre.h"
#include "ads/rewarded_ad_manager.h"
#include "base/feature.h"
#include "base/scope.h"
#include "base/starts.h"
#include "config/add_settings.h"
#include "config/remote_facade.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/resources_database.h"

namespace {

using RemoteDuskAppLovinOverrideSettings =
    RemoteFacade<DuskAppLovinOverrideSettings, "duskApplovinOverrideSettings">;

void InstallAds(Scope& services) {
  AddSettings<RemoteDuskAppLovinOverrideSettings>(services);
  services.Add<AdsAnalyticsSettings>().As<IAdsAnalyticsSettings>();
  // LoadRecord may yield nothing; value_or then puts default settings in place, so whoever asks
  // for them still gets an object.
  services.AddMadeBy<VantorelAppLovinSettings>([](Scope& scope) {
    return std::make_unique<VantorelAppLovinSettings>(
        LoadRecord<VantorelAppLovinSettings>(scope.Get<Resources>(),
                                             "Settings/VantorelAppLovinSettings.json")
            .value_or(VantorelAppLovinSettings()));
  });
  services.Add<AppLovinProvider>().As<IAdProvider>().As<IAdEventTracker>();
  services.Add<AdManager>().As<IAdManager>();
  services.Add<MediationDebugger>();
  services.Add<AnzuManager>();
  services.Get<Starts>().Add<AnzuManager>();
}

void InstallSession(Scope& session) {
  session.Add<PushNotificationManager>();
  session.Add<NotificationCentre>();
  session.Add<LocalNotificationManager>().As<ILocalNotificationManager>();
  session.Add<NotificationPermissionRequestModel>().As<INotificationPermissionRequestModel>();
  session.Get<Starts>().Add<IAdManager>([](Scope& scope) {
    scope.Get<IAdManager>().UpdateLocalAnalyticsInstance(scope.Get<ILocalAdsAnalytics>());
    // The result is dropped because the constructor does the work: it adds the debug options to
    // the panel, and the object holds them there.
    scope.Get<MediationDebugger>();
  });
}

}  // namespace

Feature AdsDoor() {
  return {.application =
              [](Scope& application) {
                Templates& templates = application.Get<Templates>();
                // The text is the element name that a layout uses for this view, so changing it
                // here breaks such layouts.
                templates.Register<MeshAnzuGameAdPlacement>("MeshAnzuGameAdPlacement");
                templates.Register<InterfaceImageAnzuGameAdPlacement>(
                    "InterfaceImageAnzuGameAdPlacement");
              },
          .services = InstallAds,
          .session = InstallSession};
}
