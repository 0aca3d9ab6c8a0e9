#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/ref.h"
#include "platform/services/store_service.h"
#include "shop/products/iap_settings.h"

// A product that the store sells, as cards and offers show it.
class IAPProductModel : public Referable {
 public:
  IAPProductModel(StoreProduct product, ProductSettings settings)
      : product_(std::move(product)), settings_(std::move(settings)) {}
  virtual ~IAPProductModel() = default;

  const std::string& Id() const { return settings_.id; }
  double BaseUsdPrice() const { return settings_.baseUsdPrice; }
  const std::string& PriceText() const { return product_.priceText; }  // in the player's currency
  double LocalizedPrice() const { return product_.price; }
  const std::string& CurrencyCode() const { return product_.currencyCode; }
  // What it says that it pays. Empty where each offer has contents of its own.
  virtual std::vector<GenericRewardSettings> Payouts() const { return settings_.payouts; }

 private:
  const StoreProduct product_;
  const ProductSettings settings_;
};

// All that the store sells. Empty until it has opened; then they stay for the session.
class IIAPProductManagerModel : public Referable {
 public:
  virtual ~IIAPProductManagerModel() = default;

  virtual const std::vector<std::unique_ptr<IAPProductModel>>& IAPModels() const = 0;
  IAPProductModel* Find(const std::string& productId) const {  // null: the store lacks it
    for (const auto& model : IAPModels()) {
      if (model->Id() == productId) return model.get();
    }
    return nullptr;
  }
};
