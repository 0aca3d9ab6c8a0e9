/*
 * Passes events, purchases and ad revenue to the attribution service. Events and purchases are
 * subscribed to on construction, ad revenue on the first Initialize. The service is started once
 * the tracking decision is known, at once or when the player makes it.
 */
#include "analytics/sinks/singular_manager.h"

#include <utility>

#include "ads/ad_manager.h"
#include "ads/app_tracking_transparency.h"
#include "analytics/analytics.h"
#include "analytics/shop_events.h"
#include "base/log.h"

SingularManager::SingularManager(AttributionKeys keys, IAppTrackingTransparencyModel& consent,
                                 IAnalyticsManager& analytics, IAdManager& ads,
                                 IAttributionService& service)
    : keys_(std::move(keys)), consent_(consent), ads_(ads), service_(service) {
  subscriptions_ += analytics.OnSingularEvent.Subscribe(
      [this](const std::string& name) { service_.LogEvent(name); });
  subscriptions_ += analytics.OnPurchase.Subscribe(
      [this](const ReportedProduct& product, const AnalyticsParameters&) {
        // Purchases that come this way are reported as not restored.
        service_.LogPurchase(product.id, product.price, product.currencyCode, false);
      });
}

void SingularManager::Initialize() {
  // A second call does nothing; otherwise the ad handler would be subscribed twice and each paid
  // ad logged twice.
  if (std::exchange(isInitialized_, true)) return;
  subscriptions_ +=
      ads_.OnAdPaid.Subscribe([this](const PaidAdDetails& details) { HandleAdPaid(details); });
  if (consent_.IsConsentDefined()) return Start();
  // The value is not looked at: a refusal starts the service just as a consent does, since what it
  // waits for is the decision itself.
  decision_ = consent_.OnPermissionStatusChanged.Subscribe([this](bool) {
    decision_.Cancel();
    Start();
  });
}

void SingularManager::Start() {
  service_.Start(keys_);
  service_.RegisterForAdNetworks();
}

void SingularManager::HandleAdPaid(const PaidAdDetails& details) {
  service_.LogAdRevenue({.mediationPlatform = "ApplovinMax",
                         .currencyCode = details.currencyCode,
                         .value = details.value,
                         .adUnitId = details.adUnitId,
                         .networkName = details.adapterName,
                         .placementName = details.placementName,
                         .adType = details.adType});
  LogInfo("[VANTO] Sent Ad payment details.");
}
