/*
 * Checks that a catalogue iterates in the order of its list, finds records by key, compares by
 * list alone and refuses duplicate keys.
 */
#include "toolkit/spare/indexed_read_only_collection.h"

#include <gmock/gmock.h>

namespace {

struct Product {
  int id = {};
  int price = {};

  bool operator==(const Product&) const = default;
};

}  // namespace

TEST(IndexedReadOnlyCollection, KeepsItsOrderAndFindsByKey) {
  const std::vector<Product> products = {{5, 50}, {3, 30}, {9, 90}};
  IndexedReadOnlyCollection<int, Product> catalogue(products, &Product::id);
  std::vector<int> keys;
  for (const auto& [key, product] : catalogue) keys.push_back(key);
  EXPECT_THAT(keys, testing::ElementsAre(5, 3, 9));
  EXPECT_EQ(catalogue.TryGetByKey(3)->price, 30);
  EXPECT_EQ(catalogue.TryGetByKey(4), nullptr);
  EXPECT_ANY_THROW(catalogue.At(4));

  const IndexedReadOnlyCollection<int, Product> byPrice(products, &Product::price);
  // Set changes only the index: key 4 is found afterwards, yet size and equality still go by the
  // three listed products.
  catalogue.Set(4, {4, 40});
  EXPECT_TRUE(catalogue.ContainsKey(4));
  EXPECT_EQ(catalogue.size(), 3u);
  EXPECT_EQ(catalogue, byPrice);

  // Gives each product the key 1, so the second one already collides.
  const auto same = [](const Product&) { return 1; };
  EXPECT_THROW((IndexedReadOnlyCollection<int, Product>(products, same)), ArgumentError);
}
