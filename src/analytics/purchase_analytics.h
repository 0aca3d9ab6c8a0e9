#pragma once

#include "analytics/complete_purchase_data.h"
#include "base/event.h"

// Counts the purchases of this save.
class IIAPLocalAnalytics {
 public:
  virtual ~IIAPLocalAnalytics() = default;

  Event<CompletePurchaseData> OnIAPPurchasedReceived;
  virtual int IAPBought() const = 0;
  // Notes in the purchase how long the player had played by then.
  virtual void OnIAPPurchased(CompletePurchaseData& purchase) = 0;
};
