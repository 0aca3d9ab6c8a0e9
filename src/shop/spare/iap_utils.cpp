/*
 * Works out two texts for a price tag from a product's numeric price: how many times better an
 * offer is than a reference pack, and what several of a product cost. Neither method keeps any
 * state.
 */
#include "shop/spare/iap_utils.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "shop/products/currency_products.h"

int IAPUtils::GetValueTagMultiplier(const BaseCurrencyIAPModel& reference, int amount,
                                    double price) {
  constexpr double kMost = 999;
  const double referencePrice = reference.LocalizedPrice();
  // Without both prices there is nothing to compare, and dividing by them would give no usable
  // number.
  if (price == 0 || referencePrice == 0) return 1;
  const double worth = amount / price / (reference.RewardValue().value / referencePrice);
  // Rounds up, so 1.49 becomes 2. The cap is applied before the cast, as a huge quotient would not
  // fit an int.
  return static_cast<int>(std::min(std::ceil(worth), kMost));
}

std::string IAPUtils::MultiplyPrice(const IAPProductModel& product, double factor) {
  constexpr const char* kDigits = "0123456789";
  std::string text = product.PriceText();
  const size_t first = std::min(text.find_first_of(kDigits), text.size());
  const size_t end = text.find_last_of(kDigits) + 1;  // 0: there is none
  // Replaces everything from the first digit to the last, separators included, and leaves the
  // currency sign. In "$1.99" that is four characters from position 1. Without digits the length
  // is 0, and the number is appended at the end.
  return text.replace(first, std::max(first, end) - first,
                      fmt::format("{:.2f}", product.LocalizedPrice() * factor));
}
