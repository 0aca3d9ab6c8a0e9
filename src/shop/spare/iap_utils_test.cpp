/*
 * Checks the comparison of offers and the multiplied price texts against one pack of 80 gems for
 * 1.99.
 */
#include "shop/spare/iap_utils.h"

#include <gtest/gtest.h>

#include "shop/products/currency_products.h"

TEST(Products, AreComparedByTheirPrice) {
  const HardCurrencyIAPModel pack({"pack", "$1.99", 1.99, "USD"},
                                  {.payouts = {{.currencyReward = {{CurrencyType::Hard, 80}}}}});
  EXPECT_EQ(IAPUtils::GetValueTagMultiplier(pack, 80, 1.99), 1);
  // 6000 / 99.99 is about 60.0 gems per unit of money and 80 / 1.99 about 40.2, so the ratio of
  // 1.49 rounds up to 2.
  EXPECT_EQ(IAPUtils::GetValueTagMultiplier(pack, 6000, 99.99), 2);
  EXPECT_EQ(IAPUtils::GetValueTagMultiplier(pack, 80, 0), 1);
  // The ratio is about 2.5 million here, so the cap answers.
  EXPECT_EQ(IAPUtils::GetValueTagMultiplier(pack, 1'000'000, 0.01), 999);
  // Covers a sign in front, one behind, a space between and no text at all. The result has a point
  // even where the price came with a comma.
  const std::pair<const char*, const char*> kTwoOfThem[] = {
      {"$1.99", "$3.98"}, {"1,99 €", "3.98 €"}, {"R$ 1,99", "R$ 3.98"}, {"", "3.98"}};
  for (const auto& [one, two] : kTwoOfThem) {
    EXPECT_EQ(IAPUtils::MultiplyPrice(HardCurrencyIAPModel({"pack", one, 1.99, "USD"}, {}), 2),
              two);
  }
}
