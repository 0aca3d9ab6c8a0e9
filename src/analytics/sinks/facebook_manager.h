/*
 * Declares the link between the analytics manager and the social service. Construction is enough
 * to receive events, but the service itself starts with Initialize. The logging methods serve the
 * subscriptions and can be called directly too, under the same check that events may be sent.
 */
#pragma once

#include <optional>
#include <string>

#include "analytics/analytics_services.h"
#include "analytics/sinks/iap_tracking_settings.h"
#include "base/event.h"
#include "base/task.h"

class IAnalyticsManager;
class IAppTrackingTransparencyModel;
class IApplicationPauseNotifier;
class ISocialService;
enum class CurrencySpentSource;
struct ReportedProduct;

// Brings to the social service what it listens to, and the player's decision about tracking.
class FacebookManager {
 public:
  FacebookManager(IAppTrackingTransparencyModel& consent, IAnalyticsManager& analytics,
                  const ISettings<IAPTrackingSettings>& settings,
                  const IApplicationPauseNotifier& pauses, ISocialService& service);

  void Initialize();
  Event<> OnInitialize;  // also each time the player comes back
  void UpdateATTConsent(bool hasPermission);

  // A value left out is passed on as no value, which differs from 0.
  void LogAppEvent(const std::string& name, std::optional<double> valueToSum = {},
                   const AnalyticsParameters& parameters = {});
  void LogPurchase(const ReportedProduct& product, const AnalyticsParameters& parameters);
  void LogSpentCredits(CurrencySpentSource source, int amount);
  void LogAchievedLevel();

 private:
  Task<> Start();
  void HandleInitialized();

  // The collaborators are held by reference and have to outlive this object.
  const IAppTrackingTransparencyModel& consent_;
  const IAnalyticsManager& analytics_;
  const ISettings<IAPTrackingSettings>& settings_;
  const IApplicationPauseNotifier& pauses_;
  ISocialService& service_;
  Task<> start_;
  // Filled while the player's decision is open, and apart from the others so that it can be
  // cancelled alone.
  Subscription decision_;
  Subscriptions subscriptions_;
};
