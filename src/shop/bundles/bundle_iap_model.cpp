/*
 * Recognizes bundle products by the prefix of their id and withholds the payouts of order bundles.
 */
#include "shop/bundles/bundle_iap_model.h"

#include "shop/products/product_rows.h"

bool BundleIAPModel::IsBundleItem(const std::string& productId) {
  return HasProductPrefix(productId, kPrefix);
}

bool BundleIAPModel::IsOrderBundleItem(const std::string& productId) {
  return HasProductPrefix(productId, kOrderPrefix);
}

std::vector<GenericRewardSettings> BundleIAPModel::Payouts() const {
  // With this empty list StoreCounter::CanPay refuses a product that counts as a bundle.
  if (IsOrderBundleItem(Id())) return {};
  return IAPProductModel::Payouts();
}
