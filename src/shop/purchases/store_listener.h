#pragma once

#include <string>

#include "analytics/complete_purchase_data.h"
#include "base/event.h"
#include "base/ref.h"
#include "platform/services/store_service.h"
#include "shop/purchases/purchase_note.h"

// A purchase that did not come about.
struct PurchaseFailure {
  std::string productId;
  PurchaseFailureReason reason = {};
  PurchaseNote note;
};

// The way to the store: begins purchases, and tells how they end.
class IVantorelStoreListener : public Referable {
 public:
  virtual ~IVantorelStoreListener() = default;

  virtual bool Initialized() const = 0;  // the store sells
  // Ends with a purchase or an error, maybe days later.
  virtual void InitiatePurchase(const std::string& productId, PurchaseNote note = {}) = 0;
  virtual void RestorePurchase() = 0;

  Event<> OnInitializationFinished;
  Event<std::string> OnPurchaseInitiated;          // the product
  Event<CompletePurchaseData> OnPurchaseComplete;  // paid out and noted; its note is in it
  Event<PurchaseFailure> OnPurchaseError;          // also when the player has cancelled
  Event<> OnRestorePurchaseStarted;
  Event<> OnRestorePurchaseComplete;
};
