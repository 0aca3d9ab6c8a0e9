/*
 * Keeps an entry in the save from the start of a purchase until it completes or fails. AddIAP
 * appends one, and the events of the payments and of the store remove one by product id; failures
 * are passed on, except cancelled ones. Entries with the same id are not told apart.
 */
#include "shop/purchases/pending_iap_manager_model.h"

#include <algorithm>

#include "shop/purchases/iap_fulfillment.h"
#include "shop/purchases/store_listener.h"

PendingIAPManagerModel::PendingIAPManagerModel(PendingIAPData& data,
                                               const IVantorelStoreListener& store,
                                               const IIAPFulfillmentModel& payments)
    : data_(data) {
  subscriptions_ += payments.OnPurchaseCompleted.Subscribe(
      [this](const CompletePurchaseData& purchase, bool) { RemoveIAP(purchase.productId); });
  subscriptions_ += store.OnPurchaseError.Subscribe([this](const PurchaseFailure& failure) {
    // Before the event is raised, so that handlers see the purchase as over.
    RemoveIAP(failure.productId);
    if (failure.reason != PurchaseFailureReason::UserCancelled) OnPurchaseError.Raise(failure);
  });
}

void PendingIAPManagerModel::AddIAP(const std::string& productId) {
  data_.pendingIAPEntries.push_back({.productId = productId});
}

std::optional<int> PendingIAPManagerModel::GetIAPBoardId(const std::string& productId) const {
  const auto entry =
      std::ranges::find(data_.pendingIAPEntries, productId, &PendingIAPEntryData::productId);
  if (entry == data_.pendingIAPEntries.end()) return {};
  return entry->boardId;
}

void PendingIAPManagerModel::RemoveIAP(const std::string& productId) {
  // Entries are appended, so the first match is the oldest.
  const auto entry =
      std::ranges::find(data_.pendingIAPEntries, productId, &PendingIAPEntryData::productId);
  if (entry != data_.pendingIAPEntries.end()) data_.pendingIAPEntries.erase(entry);
}
