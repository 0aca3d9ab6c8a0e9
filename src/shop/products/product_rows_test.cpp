/*
 * Checks how ids find their row, when a bundle keeps quiet about its payouts, and how a category
 * picks the packs of one currency out of the store.
 */
#include "shop/products/product_rows.h"

#include <gtest/gtest.h>

#include "base/json.h"
#include "shop/bundles/bundle_iap_model.h"
#include "shop/products/currency_products.h"

namespace {

// Fills the place of a payout when rows are added. Find compares prefixes only, so none of this is
// called.
struct NothingToPay : IProductPayout {
  ProductPicture Picture(const BoughtProduct&) const override { return {}; }
  bool CanPay(const BoughtProduct&) const override { return true; }
  ProductCards Pay(const BoughtProduct&) override { return {}; }
};

}  // namespace

// Both prefixes fit the id with ".bundle.ordertier.1", and the shorter one was added first, so
// taking the first match would fail. The last id has a known prefix but lacks the id of the game
// in front.
TEST(Products, AreKnownByTheLongestPrefixThatFits) {
  ProductRows rows;
  rows.Add<BundleIAPModel, NothingToPay>(".bundle");
  rows.Add<IAPProductModel, NothingToPay>(".bundle.ordertier");
  const struct {
    const char* id;
    const char* prefix;  // null: nobody knows it
  } cases[] = {{"com.duskward.game.bundle.lunch", ".bundle"},
               {"com.duskward.game.bundle.ordertier.1", ".bundle.ordertier"},
               {"com.duskward.game.hat", nullptr},
               {".bundle.lunch", nullptr}};
  for (const auto& each : cases) {
    const ProductRow* row = rows.Find(each.id);
    EXPECT_EQ(row ? row->prefix : "none", each.prefix ? each.prefix : "none") << each.id;
  }
}

// Both products have one reward in the settings, yet the model of the second reports none: its
// contents come with each offer.
TEST(Products, ArePricesAloneWhenEachOfferHasItsOwnContents) {
  const auto settings = FromJson<ProductCatalogSettings>(
      R"({"values": [{"id": "com.duskward.game.bundle.tools", "baseUsdPrice": 3.99,
                      "rewards": [{"energyReward": {"amount": 50}}]},
                     {"id": "com.duskward.game.bundle.ordertier.1",
                      "rewards": [{"energyReward": {"amount": 50}}]}]})");
  EXPECT_EQ(BundleIAPModel({}, settings.iaps[0]).Payouts().size(), 1u);
  EXPECT_EQ(BundleIAPModel({}, settings.iaps[1]).Payouts().size(), 0u);
}

TEST(Products, OfOneCurrencyStandTogetherAsTheStoreHasThem) {
  // A store whose list the test fills by hand.
  struct Store : IIAPProductManagerModel {
    const std::vector<std::unique_ptr<IAPProductModel>>& IAPModels() const override { return all; }
    std::vector<std::unique_ptr<IAPProductModel>> all;
  } store;
  // A pack of the other currency stands between two soft ones, to show that it is skipped and that
  // the order is kept.
  store.all.push_back(
      std::make_unique<SoftCurrencyIAPModel>(StoreProduct{"sack"}, ProductSettings()));
  store.all.push_back(
      std::make_unique<HardCurrencyIAPModel>(StoreProduct{"jar"}, ProductSettings()));
  store.all.push_back(
      std::make_unique<SoftCurrencyIAPModel>(StoreProduct{"purse"}, ProductSettings()));
  // The category is gone after this line, but the pointers lead to models that the store owns.
  const auto coins = ShopSoftCurrencyCategoryModel(store).Products();
  // Stops the test here on a wrong size, since the next lines read both places.
  ASSERT_EQ(coins.size(), 2u);
  EXPECT_EQ(coins[0], store.all[0].get());
  EXPECT_EQ(coins[1], store.all[2].get());
  EXPECT_EQ(ShopHardCurrencyCategoryModel(store).Products().size(), 1u);
}
