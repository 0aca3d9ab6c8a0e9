/*
 * Passes on just the completed purchases of its own product, where the base class would report
 * those of all.
 */
#include "shop/bundles/shop_bundle_purchase_model.h"

#include "analytics/complete_purchase_data.h"

void ShopBundlePurchaseModel::HandlePurchaseComplete(const CompletePurchaseData& purchase) {
  if (purchase.productId == settings_.productId) {
    BundlePurchaseModel::HandlePurchaseComplete(purchase);
  }
}
