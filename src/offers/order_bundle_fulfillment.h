#pragma once

#include "shop/products/product_rows.h"

class PurchasedRewards;

// Bundles whose contents were chosen for the player: he gets what he saw. Where nobody knows any
// more what that was, he gets the gems of the product.
class OrderBundleFulfillment : public IProductPayout {
 public:
  explicit OrderBundleFulfillment(PurchasedRewards& rewards) : rewards_(rewards) {}

  ProductPicture Picture(const BoughtProduct& bought) const override;
  bool CanPay(const BoughtProduct& bought) const override;
  ProductCards Pay(const BoughtProduct& bought) override;

 private:
  std::vector<GenericRewardSettings> Payouts(const BoughtProduct& bought) const;

  PurchasedRewards& rewards_;
};
