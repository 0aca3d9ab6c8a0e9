#pragma once

#include <optional>
#include <string>
#include <vector>

#include "analytics/complete_purchase_data.h"
#include "platform/services/store_service.h"
#include "shop/purchases/purchase_note.h"

// A purchase of which the store has not said yet how it ended, or which is not paid out yet.
struct PendingPurchaseData {
  std::string productId = {};
  std::optional<std::string> storeTransactionId = {};  // absent until the store has delivered it
  std::string internalTransactionId = {};
  DateTime dateStarted = {};  // UTC
  PurchaseNote additionalData = {};

  bool operator==(const PendingPurchaseData&) const = default;
  static constexpr auto fields =
      Fields(Field{"productId", &PendingPurchaseData::productId},
             Field{"storeTransactionId", &PendingPurchaseData::storeTransactionId},
             Field{"internalTransactionId", &PendingPurchaseData::internalTransactionId},
             Field{"dateStarted", &PendingPurchaseData::dateStarted},
             Field{"additionalData", &PendingPurchaseData::additionalData});
};

// Nothing is known of these offers; saves have an empty list.
struct LimitedTimeOfferData {
  bool operator==(const LimitedTimeOfferData&) const = default;
  static constexpr auto fields = Fields();
};

// All purchases of the player, in the order in which they began and ended.
struct UserIAPData {
  std::vector<PendingPurchaseData> pendingPurchases = {};
  std::vector<CompletePurchaseData> completePurchases = {};  // never shortened
  std::vector<LimitedTimeOfferData> limitedTimeOfferData = {};

  bool operator==(const UserIAPData&) const = default;
  static constexpr auto fields =
      Fields(Field{"pendingPurchases", &UserIAPData::pendingPurchases},
             Field{"completePurchases", &UserIAPData::completePurchases},
             Field{"limitedTimeOfferData", &UserIAPData::limitedTimeOfferData});
};
