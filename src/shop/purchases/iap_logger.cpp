/*
 * Keeps two lists in the save: requests that are still open, and records of purchases that have
 * ended. A request is added without a store number, gets one when a delivery for its product
 * arrives, and becomes a record when it is paid or has failed. The store's number in a successful
 * record is what marks a transaction as paid. Pointers, references and iterators handed out point
 * into these vectors and hold only until the next change. TakeOver merges the lists of another
 * game into this one.
 */
#include "shop/purchases/iap_logger.h"

#include <algorithm>

#include "base/log.h"
#include "platform/services/secrets.h"
#include "toolkit/clocks.h"

static constexpr int kBytesOfAnId = 16;

static bool IsDelivered(const auto& purchase) {
  return !purchase.storeTransactionId.value_or("").empty();
}

// The store's number is the same wherever a purchase arrives. Where one has none, it is known by
// its own, which it has had since the two games were one.
static bool IsSame(const auto& purchase, const auto& other) {
  return IsDelivered(purchase) && IsDelivered(other)
             ? other.storeTransactionId == purchase.storeTransactionId
             : other.internalTransactionId == purchase.internalTransactionId;
}

// Gathers what the other game has open or paid, drops what belongs to another buyer, and merges
// the rest into the open requests of data. Doing it again with the same givenUp adds nothing,
// since each purchase is then found among the open or the completed ones.
void IAPLogger::TakeOver(UserIAPData& data, const UserIAPData& givenUp, const std::string& player) {
  std::vector<PendingPurchaseData> bought;
  for (const CompletePurchaseData& purchase : givenUp.completePurchases) {
    if (!purchase.success) continue;
    // Without a store number its own number stands in, so that IsPaid can find it once it is paid
    // here: a purchase "a" without one then has "a" as both numbers.
    bought.push_back({.productId = purchase.productId,
                      .storeTransactionId = IsDelivered(purchase) ? purchase.storeTransactionId
                                                                  : purchase.internalTransactionId,
                      .internalTransactionId = purchase.internalTransactionId,
                      .dateStarted = purchase.dateStarted,
                      .additionalData = purchase.additionalData.value_or(PurchaseNote())});
    bought.back().additionalData[kPaidElsewhereNote] = "yes";
  }
  bought.insert(bought.end(), givenUp.pendingPurchases.begin(), givenUp.pendingPurchases.end());
  if (!player.empty()) {
    // Those that bear no name stay, and are given the player's below.
    std::erase_if(bought, [&](const PendingPurchaseData& purchase) {
      const std::string* buyer = purchase.additionalData.Find(kBuyerNote);
      return buyer && *buyer != player;
    });
    for (PendingPurchaseData& each : bought) each.additionalData[kBuyerNote] = player;
  }

  std::vector<PendingPurchaseData>& pending = data.pendingPurchases;
  for (PendingPurchaseData& purchase : bought) {
    // A failure here settles only a request that the store has not answered there. What was
    // refused here but sold there is opened again, since it was paid for.
    const auto isOver = [&](const CompletePurchaseData& own) {
      return (own.success || !IsDelivered(purchase)) && IsSame(own, purchase);
    };
    if (std::ranges::any_of(data.completePurchases, isOver)) continue;
    const auto known = std::ranges::find_if(
        pending, [&](const PendingPurchaseData& own) { return IsSame(own, purchase); });
    if (known == pending.end()) {
      // Goes in before the first request with a later date: day 2 lands between days 1 and 3.
      // LatestUnconfirmed relies on the order of this list.
      const auto later = std::ranges::find_if(pending, [&](const PendingPurchaseData& own) {
        return own.dateStarted > purchase.dateStarted;
      });
      pending.insert(later, std::move(purchase));
    } else if (purchase.additionalData.Contains(kPaidElsewhereNote) || !IsDelivered(*known)) {
      *known = std::move(purchase);  // it has come further there
    }
  }
}

// A name that is there already is kept, so a second call with another player does not rename a
// purchase.
void IAPLogger::NoteBuyer(UserIAPData& data, const std::string& player) {
  for (CompletePurchaseData& each : data.completePurchases) {
    if (!each.additionalData) each.additionalData.emplace();
    if (!each.additionalData->Contains(kBuyerNote)) (*each.additionalData)[kBuyerNote] = player;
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

// Shaped like deliveries of the store, so that they take the same way to payment.
std::vector<StoreDelivery> IAPLogger::TakenOver() const {
  std::vector<StoreDelivery> purchases;
  for (const PendingPurchaseData& each : data_.pendingPurchases) {
    if (!each.additionalData.Contains(kPaidElsewhereNote)) continue;
    purchases.push_back({each.productId, each.storeTransactionId.value_or("")});
  }
  return purchases;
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
    // With dates 3, 5, 5 the second entry wins, as the third has the same date; with 5, 3 it is
    // the last one, although its date is earlier.
    if (each->productId != productId || IsDelivered(*each)) continue;
    if (latest == end || each->dateStarted != latest->dateStarted) latest = each;
  }
  return latest;
}

bool IAPLogger::ConfirmLatestUnconfirmedPendingPurchase(const StoreDelivery& delivery) {
  const Pending purchase = LatestUnconfirmed(delivery.productId);
  if (purchase == data_.pendingPurchases.end()) {
    LogWarning("Purchase not found. Id: {}", delivery.productId);
    // Nobody has asked for it here, and the delivery is then treated as a restored one.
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
    // There is no request to take the data from: the record is built from the delivery, and both
    // dates are now.
    const DateTime now = clock_.UtcNow();
    data_.completePurchases.push_back({.productId = delivery.productId,
                                       .internalTransactionId = entropy_.Digits(kBytesOfAnId),
                                       .dateCompleted = now,
                                       .dateStarted = now,
                                       .additionalData = PurchaseNote()});
  } else {
    Complete(purchase);
  }
  // Both branches have put the record at the end.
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
  // Copied first, because Complete moves the note away and erases the request.
  PurchaseNote note = purchase->additionalData;
  Complete(purchase).error = reason;
  // Complete has already removed the request; taking the new record away again leaves nothing
  // behind.
  if (reason == PurchaseFailureReason::UserCancelled) data_.completePurchases.pop_back();
  return note;
}

// Moves a request to the records; the iterator is invalid afterwards. The caller still has to set
// success or error.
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
