// What ads, settings and the backend's client report through interfaces of their own.
#include "ads/ad_provider.h"
#include "analytics/analytics_manager.h"
#include "analytics/firebase_events.h"
#include "toolkit/clocks.h"

namespace {

// The sinks are bits, so this is 2 | 16 = 18 and Contains finds either of them in it.
constexpr Sinks kBackendAndSingular = Sinks::Firebase | Sinks::Singular;

// Only an absent name becomes "unknown". One that is present but empty is passed on as it is.
std::string KnownNetwork(const std::optional<std::string>& adNetwork) {
  return adNetwork.value_or("unknown");
}

}  // namespace

// The count is part of the name, so 5 gives "ads_watched_5". That way it also reaches Singular,
// whose listeners get no parameters.
void AnalyticsManager::AdsWatched(int count) {
  SendEvent("ads_watched_" + std::to_string(count), kBackendAndSingular);
}

void AnalyticsManager::AdStarted(const std::optional<std::string>& adNetwork,
                                 const std::string& source) {
  // Captures copies of the network and the source, as both come in by reference and the function
  // may outlive the caller's strings. The statistics are handed to it when the parameters are
  // built.
  SendEvent("ad_started", Sinks::Firebase, [=](const PlayStatistics& statistics) {
    return AnalyticsParameters{{"ad_network", KnownNetwork(adNetwork)},
                               {"total_time_played", statistics.TotalTimePlayed()},
                               {"ad_source", source}};
  });
  // The same start once more under a name of its own for the source: "bubble" would give
  // "ad_started_bubble". It has no parameters, so it does not depend on the statistics.
  SendEvent("ad_started_" + source, Sinks::Firebase);
}

void AnalyticsManager::AdRewarded(const std::optional<std::string>& adNetwork,
                                  const std::string& source) {
  // Reads the number of watched ads from the statistics when the parameters are built, so the
  // order in which the reward is counted and reported decides whether this ad is included.
  SendEvent("ad_rewarded", kBackendAndSingular, [=](const PlayStatistics& statistics) {
    return AnalyticsParameters{{"ad_network", KnownNetwork(adNetwork)},
                               {"ad_source", source},
                               {"total_ads_watched", statistics.TotalAdsWatched()},
                               {"total_time_played", statistics.TotalTimePlayed()}};
  });
  // Goes to Firebase alone, while the general event above goes to Singular too.
  SendEvent("ad_rewarded_" + source, Sinks::Firebase);
}

// One impression becomes two events. The first has the game's own name and the placement, which
// only the ad itself knows; the second has the shape the backend expects, with the value as a
// number and nothing added.
void AnalyticsManager::AdImpression(const IRewardedAd& rewardedAd,
                                    const PaidAdDetails& paidAdDetails) {
  SendEvent("native_ad_impression", Sinks::Firebase,
            AnalyticsParameters{{"ad_placement", rewardedAd.Source()},
                                {"ad_platform", "AppLovin"},
                                {"ad_source", paidAdDetails.adapterName},
                                {"ad_unit_name", paidAdDetails.adUnitId},
                                {"ad_format", paidAdDetails.adType},
                                {"value", paidAdDetails.value},
                                {"currency", "USD"}});
  FirebaseEvents::FirebaseAdImpression(*this, paidAdDetails);
}

// Needs no statistics, so it can be reported before the player's progress is known. Without a
// network the event says "unknown".
void AnalyticsManager::AdFail(const std::optional<std::string>& adNetwork,
                              const std::string& description) {
  SendEvent("ad_fail", Sinks::Firebase,
            AnalyticsParameters{{"ad_network", KnownNetwork(adNetwork)},
                                {"ad_description", description}});
}

void AnalyticsManager::AppTrackingTransparencyEnabled() {
  SendEvent("app_tracking_transparency_enabled", Sinks::Firebase);
}

void AnalyticsManager::AppTrackingTransparencyDisabled() {
  SendEvent("app_tracking_transparency_disabled", Sinks::Firebase);
}

// Sends the status by its name, such as "UnavailableOther", so renaming a status changes what is
// reported.
void AnalyticsManager::FirebaseModuleFail(DependencyStatus dependencyStatus) {
  SendEvent("FirebaseModuleFail", Sinks::Firebase,
            AnalyticsParameters{{"dependency_status", std::string(NameOf(dependencyStatus))}});
}

void AnalyticsManager::SendFirebaseError(int errorCode) {
  SendEvent("firebase_error", Sinks::Firebase, AnalyticsParameters{{"error_code", errorCode}});
}

// With 14:00 on a wall two hours ahead of UTC, the number sent is that of 14:00 UTC, 7200 seconds
// more than the real moment. It tells the player's time of day and cannot be compared with UTC
// timestamps.
void AnalyticsManager::OpenPushNotification(const std::string& notificationId) {
  // The time on the player's wall, counted as if it were UTC.
  SendEvent("open_push_notification", Sinks::Firebase,
            AnalyticsParameters{{"notification_id", notificationId},
                                {"local_timestamp", ToUnixTimestamp(deviceClock_.Now())}});
}

void AnalyticsManager::SendPlatformAuthenticationError() {
  SendEvent("platform_authentication_error", Sinks::Firebase);
}

// The group is part of the name, so each group makes an event of its own: "b" gives
// "test_group_b".
void AnalyticsManager::TestGroup(const std::string& group) {
  SendEvent("test_group_" + group, Sinks::Firebase);
}
