#include "shop/purchases/iap_logger.h"

#include <algorithm>

#include "base/log.h"
#include "platform/services/secrets.h"
#include "toolkit/clocks.h"

static constexpr int kBytesOfAnId = 16;

// Only the store's number is the same wherever a purchase arrives. One that has none yet is known
// by its own number, which it has had since the two games were one.
static bool IsKnown(const PendingPurchaseData& purchase, const UserIAPData& data) {
  const bool isDelivered = !purchase.storeTransactionId.value_or("").empty();
  const auto isSame = [&](const auto& other) {
    return isDelivered ? other.storeTransactionId == purchase.storeTransactionId
                       : other.internalTransactionId == purchase.internalTransactionId;
  };
  return std::ranges::any_of(data.pendingPurchases, isSame) ||
         std::ranges::any_of(data.completePurchases, isSame);
}

void IAPLogger::TakeOver(UserIAPData& data, const UserIAPData& givenUp) {
  std::vector<PendingPurchaseData> bought;
  for (const CompletePurchaseData& purchase : givenUp.completePurchases) {
    if (!purchase.success) continue;
    bought.push_back({.productId = purchase.productId,
                      .storeTransactionId = purchase.storeTransactionId,
                      .internalTransactionId = purchase.internalTransactionId,
                      .dateStarted = purchase.dateStarted,
                      .additionalData = purchase.additionalData.value_or(PurchaseNote())});
  }
  bought.insert(bought.end(), givenUp.pendingPurchases.begin(), givenUp.pendingPurchases.end());
  for (PendingPurchaseData& purchase : bought) {
    if (!IsKnown(purchase, data)) data.pendingPurchases.push_back(std::move(purchase));
  }
}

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

std::vector<StoreDelivery> IAPLogger::Unpaid() const {
  std::vector<StoreDelivery> unpaid;
  for (const PendingPurchaseData& purchase : data_.pendingPurchases) {
    const std::string transactionId = purchase.storeTransactionId.value_or("");
    if (!transactionId.empty()) unpaid.push_back({purchase.productId, transactionId});
  }
  return unpaid;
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
  Pending purchase = LatestUnconfirmed(delivery.productId);
  const bool isAskedFor = purchase != data_.pendingPurchases.end();
  if (!isAskedFor) {
    LogWarning("Purchase not found. Id: {}", delivery.productId);
    AddPendingPurchase(delivery.productId, {});
    purchase = std::prev(data_.pendingPurchases.end());
  }
  purchase->storeTransactionId = delivery.transactionId;
  return isAskedFor;
}

CompletePurchaseData& IAPLogger::ConfirmPendingPurchase(const StoreDelivery& delivery) {
  if (!FindPending(delivery)) ConfirmLatestUnconfirmedPendingPurchase(delivery);
  CompletePurchaseData& complete = Complete(std::ranges::find(
      data_.pendingPurchases, delivery.transactionId, &PendingPurchaseData::storeTransactionId));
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
