/*
 * Ties the general bundle purchase to one product of the findings event. The note function is
 * called whenever a note is wanted, so it can follow the current box while the product stays
 * fixed.
 */
#pragma once

#include <algorithm>
#include <functional>
#include <string>
#include <utility>

#include "analytics/complete_purchase_data.h"
#include "events/findings/event_findings_fulfillment.h"
#include "shop/bundles/bundle_purchase_model.h"

// Sells the boxes of one product. What exactly lies in the one that is tapped stands in the note.
class FindingsEventPackPurchaseModel final : public BundlePurchaseModel {
 public:
  FindingsEventPackPurchaseModel(const StoreCounter& counter, std::string productId,
                                 std::function<PurchaseNote()> note)
      : BundlePurchaseModel(counter), productId_(std::move(productId)), note_(std::move(note)) {}

 protected:
  std::string BundleId() const override { return productId_; }
  PurchaseNote Note() const override { return note_(); }
  // An empty list of payouts passes too, which agrees with the fulfillment, where it counts as one
  // box.
  bool IsOwnProduct(const std::vector<GenericRewardSettings>& payouts) const override {
    return std::ranges::all_of(payouts, EventFindingsFulfillment::IsBox);
  }
  void HandlePurchaseComplete(const CompletePurchaseData& purchase) override {
    // Completed purchases of other products are ignored, as there is one such model for each
    // product.
    if (purchase.productId == productId_) BundlePurchaseModel::HandlePurchaseComplete(purchase);
  }

 private:
  const std::string productId_;
  const std::function<PurchaseNote()> note_;
};
