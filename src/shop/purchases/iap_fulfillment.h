#pragma once

#include "analytics/complete_purchase_data.h"
#include "base/event.h"
#include "base/ref.h"

// Pays out what the store delivers, each transaction once.
class IIAPFulfillmentModel : public Referable {
 public:
  virtual ~IIAPFulfillmentModel() = default;

  Event<CompletePurchaseData, bool> OnPurchaseCompleted;  // true: nobody has tapped for it just now
  Event<> OnOperationCompleted;                           // a purchase has ended, well or badly
};
