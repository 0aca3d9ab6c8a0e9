/*
 * Owns the models of the products on sale and lists them; the list stays empty until the store has
 * finished opening, when MakeModels fills it.
 */
#pragma once

#include "shop/products/iap_product_model.h"

class ProductRows;
class StoreListener;

class IAPProductManagerModel : public IIAPProductManagerModel {
 public:
  IAPProductManagerModel(const StoreListener& store, const ProductRows& rows);

  const std::vector<std::unique_ptr<IAPProductModel>>& IAPModels() const override {
    return models_;
  }

 private:
  void MakeModels();

  const StoreListener& store_;
  const ProductRows& rows_;
  std::vector<std::unique_ptr<IAPProductModel>> models_;
  Subscription opening_;
};
