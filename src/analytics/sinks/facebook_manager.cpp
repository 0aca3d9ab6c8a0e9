/*
 * Passes events, purchases and spent currency from the analytics manager to the social service.
 * The constructor subscribes to the manager, while Initialize starts the service and repeats that
 * start whenever the game returns from a pause. Once the service is initialized, the tracking
 * decision is applied, or awaited if the player has not made it yet. What is logged also depends
 * on whether the manager may send events at all.
 */
#include "analytics/sinks/facebook_manager.h"

#include "ads/app_tracking_transparency.h"
#include "analytics/analytics.h"
#include "analytics/shop_events.h"
#include "platform/services/social_service.h"
#include "toolkit/pause_notifier.h"
#include "values/currency_type.h"

FacebookManager::FacebookManager(IAppTrackingTransparencyModel& consent,
                                 IAnalyticsManager& analytics,
                                 const ISettings<IAPTrackingSettings>& settings,
                                 const IApplicationPauseNotifier& pauses, ISocialService& service)
    : consent_(consent),
      analytics_(analytics),
      settings_(settings),
      pauses_(pauses),
      service_(service) {
  subscriptions_ += analytics.OnFacebookEvent.Subscribe(
      [this](const std::string& name, const AnalyticsParameters& parameters) {
        // An event that comes before the service is initialized is dropped, not kept for later.
        if (service_.IsInitialized()) LogAppEvent(name, {}, parameters);
      });
  subscriptions_ += analytics.OnPurchase.Subscribe(
      [this](const ReportedProduct& product, const AnalyticsParameters& parameters) {
        LogPurchase(product, parameters);
      });
  subscriptions_ += analytics.OnHardCurrencySpent.Subscribe(
      [this](CurrencySpentSource source, int amount) { LogSpentCredits(source, amount); });
}

void FacebookManager::Initialize() {
  // The task is kept in a member because it may still be waiting for the service when this method
  // returns.
  start_ = Start();
  subscriptions_ += pauses_.OnPause.Subscribe([this](bool isPaused) {
    if (!isPaused) start_ = Start();
  });
}

// Also each time the player comes back.
Task<> FacebookManager::Start() {
  // On a later return the service is already initialized, so the wait is skipped and the rest runs
  // directly.
  if (!service_.IsInitialized()) co_await service_.Initialize();
  HandleInitialized();
}

void FacebookManager::HandleInitialized() {
  service_.ActivateApp();
  service_.SetAutoLogAppEvents(false);
  if (consent_.IsConsentDefined()) {
    UpdateATTConsent(consent_.HasPermission());
  } else {
    // Applies the first change of the permission and then stops listening. A return from a pause
    // while the decision is open puts a new subscription in place of this one.
    decision_ = consent_.OnPermissionStatusChanged.Subscribe([this](bool) {
      decision_.Cancel();
      UpdateATTConsent(consent_.HasPermission());
    });
  }
  OnInitialize.Raise();
}

void FacebookManager::UpdateATTConsent(bool hasPermission) {
  service_.SetAdvertiserTracking(hasPermission);
  service_.SetAdvertiserIdCollection(hasPermission);
}

void FacebookManager::LogAppEvent(const std::string& name, std::optional<double> valueToSum,
                                  const AnalyticsParameters& parameters) {
  if (analytics_.CanSendEvents()) service_.LogAppEvent(name, valueToSum, parameters);
}

void FacebookManager::LogPurchase(const ReportedProduct& product,
                                  const AnalyticsParameters& parameters) {
  // The setting is read at each purchase, not once at the start. It holds back purchases alone;
  // other events go on.
  if (!analytics_.CanSendEvents() || !settings_->sendIAPEventsToFacebook) return;
  service_.LogPurchase(product.price, product.currencyCode, parameters);
}

void FacebookManager::LogSpentCredits(CurrencySpentSource source, int amount) {
  // The amount is the value to be summed, and the source of the spending goes along as the content
  // id.
  LogAppEvent("fb_mobile_spent_credits", amount, {{"fb_content_id", std::string(NameOf(source))}});
}

// A value of 1 makes the sum equal to the number of levels achieved.
void FacebookManager::LogAchievedLevel() { LogAppEvent("fb_mobile_level_achieved", 1); }
