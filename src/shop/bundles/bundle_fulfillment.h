/*
 * Declares the payout for bundle products: the picture to show, the check whether the bundle can
 * be paid, and the payment itself, each asked with the bought product. It keeps references and
 * owns nothing, so the rewards, both settings and the picture table must outlive it.
 */
#pragma once

#include "config/settings.h"
#include "shop/products/product_rows.h"

class PurchasedRewards;
struct BundlePropertySettings;
struct DailyBundleCatalogSettings;
struct DailyBundleVisualDatabase;

// Bundles whose contents stand in their product, whether it is still for sale or not.
class BundleFulfillment : public IProductPayout {
 public:
  BundleFulfillment(PurchasedRewards& rewards, const ISettings<BundlePropertySettings>& products,
                    const ISettings<DailyBundleCatalogSettings>& dailyBundles,
                    const DailyBundleVisualDatabase& pictures)
      : rewards_(rewards), products_(products), dailyBundles_(dailyBundles), pictures_(pictures) {}

  ProductPicture Picture(const BoughtProduct& bought) const override;
  bool CanPay(const BoughtProduct& bought) const override;
  ProductCards Pay(const BoughtProduct& bought) override;

 private:
  // Held as non-const, unlike the settings and pictures below, which are just read.
  PurchasedRewards& rewards_;
  const ISettings<BundlePropertySettings>& products_;
  const ISettings<DailyBundleCatalogSettings>& dailyBundles_;
  const DailyBundleVisualDatabase& pictures_;
};
