/*
 * Declares journal versions of the attribution and social services, which the managers use through
 * the interfaces. Calls that carry something to report are written down; those that merely set up
 * a service do nothing.
 */
#pragma once

#include "analytics/analytics_services.h"
#include "platform/services/attribution_service.h"
#include "platform/services/social_service.h"

// Stand for services that this game has no contract with: all they hear goes to the journal.

class JournalAttribution : public IAttributionService {
 public:
  explicit JournalAttribution(IAnalyticsServices& journal) : journal_(journal) {}

  // The keys are ignored, so the default ones that are used when no record loads do no harm here.
  void Start(const AttributionKeys&) override {}
  void RegisterForAdNetworks() override {}
  void LogEvent(const std::string& name) override;
  void LogPurchase(const std::string& productId, double price, const std::string& currencyCode,
                   bool isRestored) override;
  void LogAdRevenue(const AdRevenue& revenue) override;

 private:
  // Held by reference, so the journal has to outlive this object.
  IAnalyticsServices& journal_;
};

class JournalSocialService : public ISocialService {
 public:
  explicit JournalSocialService(IAnalyticsServices& journal) : journal_(journal) {}

  bool IsInitialized() const override { return isInitialized_; }
  Task<> Initialize() override;
  void ActivateApp() override {}
  void SetAutoLogAppEvents(bool) override {}
  void SetAdvertiserTracking(bool) override {}
  void SetAdvertiserIdCollection(bool) override {}
  void LogAppEvent(const std::string& name, std::optional<double> valueToSum,
                   const JsonValue::Object& parameters) override;
  void LogPurchase(double amount, const std::string& currencyCode,
                   const JsonValue::Object& parameters) override;

 private:
  IAnalyticsServices& journal_;
  // False until Initialize is called; until then FacebookManager drops the events it hears and
  // knows that it still has to start the service.
  bool isInitialized_ = false;
};
