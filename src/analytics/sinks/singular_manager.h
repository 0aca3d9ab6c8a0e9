#pragma once

#include "base/event.h"
#include "platform/services/attribution_service.h"

class IAdManager;
class IAnalyticsManager;
class IAppTrackingTransparencyModel;
struct PaidAdDetails;

// Brings to the attribution service what it listens to. It hears of money also while no events may
// be sent.
class SingularManager {
 public:
  SingularManager(AttributionKeys keys, IAppTrackingTransparencyModel& consent,
                  IAnalyticsManager& analytics, IAdManager& ads, IAttributionService& service);

  // Each loaded game calls it; only the first time counts. The service itself starts once the
  // player has decided about tracking, whatever he decides.
  void Initialize();

 private:
  void Start();
  void HandleAdPaid(const PaidAdDetails& details);

  const AttributionKeys keys_;
  const IAppTrackingTransparencyModel& consent_;
  const IAdManager& ads_;
  IAttributionService& service_;
  bool isInitialized_ = false;
  Subscription decision_;
  Subscriptions subscriptions_;
};
