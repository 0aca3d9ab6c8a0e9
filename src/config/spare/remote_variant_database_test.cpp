/*
 * Checks the lookup on three small collections: an exact hit, the fall back to variant 0, and the
 * two ways to fail.
 */
#include "config/spare/remote_variant_database.h"

#include <gtest/gtest.h>

#include "base/error.h"

TEST(RemoteVariants, AnUnknownVariantIsTheDefaultOne) {
  const RemoteVariantDatabase database{{{{{"MapView", "Map", 0}}},
                                        {{{"ShopView", "ShopWide", 2}, {"ShopView", "Shop", 0}}},
                                        {{{"TentView", "Tent", 1}}}}};
  std::string name;
  EXPECT_TRUE(database.TryGetVariant("ShopView", 2, name));
  EXPECT_EQ(name, "ShopWide");
  // ShopView has only 2 and 0: the pass for 7 finds nothing, the pass for 0 gives "Shop".
  EXPECT_FALSE(database.TryGetVariant("ShopView", 7, name));
  EXPECT_EQ(name, "Shop");
  EXPECT_TRUE(database.TryGetVariant("ShopView", 0, name));
  EXPECT_THROW(database.TryGetVariant("TentView", 7, name), ArgumentError);  // has no default
  EXPECT_THROW(database.TryGetVariant("BoardView", 0, name), ArgumentError);
}
