/*
 * Checks the keyed collection, the log texts and the listing of enum values, on small data with
 * known answers.
 */
#include <gmock/gmock.h>

#include <optional>

#include "toolkit/enum_values.h"
#include "toolkit/indexed_read_only_collection.h"
#include "toolkit/texts.h"

namespace {

struct Product {
  int id = {};
  int price = {};

  bool operator==(const Product&) const = default;
};

enum class Direction { Back = -1, Stay, Ahead };

}  // namespace

// Listed in neither numeric nor declared order, so the test can tell the order that GetValues
// makes itself.
template <>
struct EnumNames<Direction> {
  static constexpr EnumName all[] = {
      {"Back", Direction::Back}, {"Ahead", Direction::Ahead}, {"Stay", Direction::Stay}};
};

TEST(Collections, ACatalogueKeepsItsOrderAndFindsByKey) {
  const std::vector<Product> products = {{5, 50}, {3, 30}, {9, 90}};
  IndexedReadOnlyCollection<int, Product> catalogue(products, &Product::id);
  std::vector<int> keys;
  for (const auto& [key, product] : catalogue) keys.push_back(key);
  EXPECT_THAT(keys, testing::ElementsAre(5, 3, 9));
  EXPECT_EQ(catalogue.TryGetByKey(3)->price, 30);
  EXPECT_EQ(catalogue.TryGetByKey(4), nullptr);
  EXPECT_ANY_THROW(catalogue.At(4));

  const IndexedReadOnlyCollection<int, Product> byPrice(products, &Product::price);
  // Set adds a product that can be looked up, yet size and comparison still go by the three
  // products given at construction; the choice of key does not enter the comparison either.
  catalogue.Set(4, {4, 40});
  EXPECT_TRUE(catalogue.ContainsKey(4));
  EXPECT_EQ(catalogue.size(), 3u);
  EXPECT_EQ(catalogue, byPrice);

  // Every product gets the key 1, and duplicate keys are refused at construction.
  const auto same = [](const Product&) { return 1; };
  EXPECT_THROW((IndexedReadOnlyCollection<int, Product>(products, same)), ArgumentError);
}

TEST(Collections, AreWrittenToTheLog) {
  EXPECT_EQ(ToFormattedString(OrderedMap<int, int>{{1, 10}, {2, 20}}), "{1 = 10}, {2 = 20}");
  EXPECT_EQ(ToFormattedString(OrderedMap<int, std::optional<int>>{{1, {}}}), "{1 = }");
}

TEST(Collections, ListTheValuesOfAnEnum) {
  // The negative value comes last, as if 0, 1 and -1 were sorted unsigned.
  EXPECT_THAT(GetValues<Direction>(),
              testing::ElementsAre(Direction::Stay, Direction::Ahead, Direction::Back));
}
