/*
 * Works out figures for price cards: how many times better an offer is than a reference pack, and
 * the text of a product's price times a factor.
 */
#include "shop/products/iap_utils.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "shop/products/currency_products.h"

int IAPUtils::GetValueTagMultiplier(const BaseCurrencyIAPModel& reference, int amount,
                                    double price) {
  constexpr double kMost = 999;
  const double referencePrice = reference.LocalizedPrice();
  // A price of 0 on either side allows no comparison and would divide by zero.
  if (price == 0 || referencePrice == 0) return 1;
  // Currency per unit of money, against the reference. 500 for 2.00 against 100 for 1.00 is 250 /
  // 100 = 2.5, which is rounded up to 3.
  const double worth = amount / price / (reference.RewardValue().value / referencePrice);
  return static_cast<int>(std::min(std::ceil(worth), kMost));
}

std::string IAPUtils::MultiplyPrice(const IAPProductModel& product, double factor) {
  const double price = product.LocalizedPrice();
  const std::string currency =
      product.PriceText().substr(0, product.PriceText().find(fmt::format("{}", price)));
  return fmt::format("{}{:.2f}", currency, price * factor);
}
