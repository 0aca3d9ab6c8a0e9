/*
 * Sells one bundle by the product ids in its own copy of the bundle settings, and leaves the rest
 * of the sale to the base class.
 */
#pragma once

#include "shop/bundles/bundle_products.h"
#include "shop/bundles/bundle_purchase_model.h"

// One of the bundles that the shop has every day.
class ShopBundlePurchaseModel : public BundlePurchaseModel {
 public:
  ShopBundlePurchaseModel(const StoreCounter& counter, BundleProductSettings settings)
      : BundlePurchaseModel(counter), settings_(std::move(settings)) {}

  const BundleProductSettings& Settings() const { return settings_; }
  // Public here though protected in the base, because DailyBundleManagerModel::Find compares it.
  std::string BundleId() const override { return settings_.productId; }

 protected:
  std::string FakeBundleId() const override { return settings_.fakeProductId; }
  void HandlePurchaseComplete(const CompletePurchaseData& purchase) override;

 private:
  // Fixed for life: changed settings take a new model.
  const BundleProductSettings settings_;
};
