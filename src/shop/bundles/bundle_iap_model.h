#pragma once

#include "shop/products/iap_product_model.h"

// A product of several things, whether the shop always has it or it is on offer for a while.
class BundleIAPModel : public IAPProductModel {
 public:
  static constexpr const char* kPrefix = ".bundle";
  static constexpr const char* kOrderPrefix = ".bundle.ordertier";  // a price for many contents

  using IAPProductModel::IAPProductModel;

  static bool IsBundleItem(const std::string& productId);
  static bool IsOrderBundleItem(const std::string& productId);

  std::vector<GenericRewardSettings> Payouts() const override;  // none for a mere price
};
