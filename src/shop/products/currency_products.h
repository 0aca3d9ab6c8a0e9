#pragma once

#include <string_view>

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
