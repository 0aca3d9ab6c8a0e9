/*
 * Refuses a bundle list with repeated ids and finds the product of a bundle.
 */
#include "shop/bundles/bundle_products.h"

#include <algorithm>

#include "base/error.h"
#include "base/log.h"

void BundlePropertySettings::OnDeserialized() const {
  for (const BundleProductSettings& product : bundleProducts) {
    // The count includes the entry itself, so 1 is normal. The ids 4, 7, 4 give 2 for the first 4
    // and throw there.
    if (std::ranges::count(bundleProducts, product.bundleId, &BundleProductSettings::bundleId) >
        1) {
      throw FormatError("the bundle " + std::to_string(product.bundleId) + " is listed twice");
    }
  }
}

const BundleProductSettings* BundlePropertySettings::TryGetBundleProduct(int bundleId) const {
  const auto found = std::ranges::find(bundleProducts, bundleId, &BundleProductSettings::bundleId);
  if (found != bundleProducts.end()) return &*found;
  LogError("No bundle product found for bundle id {}", bundleId);
  return nullptr;
}
