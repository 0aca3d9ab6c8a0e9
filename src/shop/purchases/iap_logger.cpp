#include "shop/purchases/iap_logger.h"

#include <algorithm>

#include "base/log.h"
#include "platform/services/secrets.h"
#include "toolkit/clocks.h"

static constexpr int kBytesOfAnId = 16;

void IAPLogger::AddPendingPurchase(const std::string& productId, PurchaseNote note) {
  data_.pendingPurchases.push_back({.productId = productId,
                                    .internalTransactionId = entropy_.Digits(kBytesOfAnId),
                                    .dateStarted = clock_.UtcNow(),
                                    .additionalData = std::move(note)});
}

bool IAPLogger::IsPaid(const std::string& transactionId) const {
  return std::ranges::any_of(data_.completePurchases, [&](const CompletePurchaseData& purchase) {
    return purchase.success && purchase.storeTransactionId == transactionId;
  });
}

const PendingPurchaseData* IAPLogger::FindPending(const StoreDelivery& delivery) const {
  const auto found = std::ranges::find(data_.pendingPurchases, delivery.transactionId,
                                       &PendingPurchaseData::storeTransactionId);
  return found == data_.pendingPurchases.end() ? nullptr : &*found;
}

// They stand in the order in which they began. Their dates do not tell it: clocks are set back. Of
// neighbours with the same date the first counts.
IAPLogger::Pending IAPLogger::LatestUnconfirmed(const std::string& productId) {
  const auto end = data_.pendingPurchases.end();
  Pending latest = end;
  for (Pending each = data_.pendingPurchases.begin(); each != end; ++each) {
    if (each->productId != productId || !each->storeTransactionId.value_or("").empty()) continue;
    if (latest == end || each->dateStarted != latest->dateStarted) latest = each;
  }
  return latest;
}

bool IAPLogger::ConfirmLatestUnconfirmedPendingPurchase(const StoreDelivery& delivery) {
  const Pending purchase = LatestUnconfirmed(delivery.productId);
  if (purchase == data_.pendingPurchases.end()) {
    LogWarning("Purchase not found. Id: {}", delivery.productId);
    return false;
  }
  purchase->storeTransactionId = delivery.transactionId;
  return true;
}

CompletePurchaseData& IAPLogger::ConfirmPendingPurchase(const StoreDelivery& delivery) {
  const auto purchase = std::ranges::find(data_.pendingPurchases, delivery.transactionId,
                                          &PendingPurchaseData::storeTransactionId);
  if (purchase == data_.pendingPurchases.end()) {
    LogWarning("Purchase not found. Id: {}", delivery.productId);
    const DateTime now = clock_.UtcNow();
    data_.completePurchases.push_back({.productId = delivery.productId,
                                       .internalTransactionId = entropy_.Digits(kBytesOfAnId),
                                       .dateCompleted = now,
                                       .dateStarted = now,
                                       .additionalData = PurchaseNote()});
  } else {
    Complete(purchase);
  }
  CompletePurchaseData& complete = data_.completePurchases.back();
  complete.storeTransactionId = delivery.transactionId;
  complete.success = true;
  return complete;
}

PurchaseNote IAPLogger::ConfirmLatestUnconfirmedPendingPurchaseError(const std::string& productId,
                                                                     PurchaseFailureReason reason) {
  const Pending purchase = LatestUnconfirmed(productId);
  if (purchase == data_.pendingPurchases.end()) {
    LogError("Pending purchase not found for {}. Error: {}", productId, NameOf(reason));
    return {};
  }
  PurchaseNote note = purchase->additionalData;
  Complete(purchase).error = reason;
  if (reason == PurchaseFailureReason::UserCancelled) data_.completePurchases.pop_back();
  return note;
}

CompletePurchaseData& IAPLogger::Complete(Pending purchase) {
  data_.completePurchases.push_back({.productId = purchase->productId,
                                     .storeTransactionId = purchase->storeTransactionId,
                                     .internalTransactionId = purchase->internalTransactionId,
                                     .dateCompleted = clock_.UtcNow(),
                                     .dateStarted = purchase->dateStarted,
                                     .additionalData = std::move(purchase->additionalData)});
  data_.pendingPurchases.erase(purchase);
  return data_.completePurchases.back();
}
