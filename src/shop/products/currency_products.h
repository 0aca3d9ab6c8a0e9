#pragma once

#include <string_view>
#include <vector>

#include "shop/products/iap_product_model.h"
#include "values/currency_info.h"

// A pack of gems or coins.
class BaseCurrencyIAPModel : public IAPProductModel {
 public:
  using IAPProductModel::IAPProductModel;

  CurrencyInfo RewardValue() const;  // throws when it pays no currency
  // The picture of the currency, then the amount.
  std::string RewardText(std::string_view languageCode) const {
    return RewardValue().ToEmojiString(languageCode);
  }
};

class HardCurrencyIAPModel : public BaseCurrencyIAPModel {
 public:
  using BaseCurrencyIAPModel::BaseCurrencyIAPModel;
};

class SoftCurrencyIAPModel : public BaseCurrencyIAPModel {
 public:
  using BaseCurrencyIAPModel::BaseCurrencyIAPModel;
};

// All packs of one currency, in the order of the store. There are none before it has opened.
template <class Pack>
class ShopCurrencyCategoryModel {
 public:
  explicit ShopCurrencyCategoryModel(const IIAPProductManagerModel& store) : store_(store) {}

  std::vector<const Pack*> Products() const {
    std::vector<const Pack*> packs;
    for (const auto& product : store_.IAPModels()) {
      if (const auto* pack = dynamic_cast<const Pack*>(product.get())) packs.push_back(pack);
    }
    return packs;
  }

 private:
  const IIAPProductManagerModel& store_;
};
using ShopHardCurrencyCategoryModel = ShopCurrencyCategoryModel<HardCurrencyIAPModel>;
using ShopSoftCurrencyCategoryModel = ShopCurrencyCategoryModel<SoftCurrencyIAPModel>;
