#pragma once

#include <string>
#include <vector>

#include "shop/bundles/bundle_purchase_model.h"

class ZidezadePassEventModel;

// Sells an edition of the running month. The note says which month that was.
class EventPremiumPassPurchaseModel final : public BundlePurchaseModel {
 public:
  using ProductId = std::string (ZidezadePassEventModel::*)() const;

  static constexpr const char* kMonthNote = "month";

  EventPremiumPassPurchaseModel(const StoreCounter& store, ZidezadePassEventModel& month,
                                ProductId productId);

 protected:
  std::string BundleId() const override { return (month_.*productId_)(); }
  PurchaseNote Note() const override;
  bool IsOwnProduct(const std::vector<GenericRewardSettings>& payouts) const override;
  void HandlePurchaseComplete(const CompletePurchaseData& purchase) override;

 private:
  ZidezadePassEventModel& month_;
  const ProductId productId_;
  Subscriptions subscriptions_;
};

// What the Almanac sells: the Hardback edition, in some months also one with more in it.
class ZidezadePassEditions {
 public:
  ZidezadePassEditions(ZidezadePassEventModel& month, const StoreCounter& store);

  // What comes with the book and can be shown on a tile.
  static std::vector<GenericRewardSettings> Gifts(const IBundlePurchaseModel& edition);

  EventPremiumPassPurchaseModel standard;
  EventPremiumPassPurchaseModel variant;
};
