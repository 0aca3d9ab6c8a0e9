/*
 * Finds the kind of a product by its id, which must begin with the id of the game followed by the
 * row's prefix. The longest prefix wins in whatever order the rows were added; of two equal ones,
 * the first added wins.
 */
#include "shop/products/product_rows.h"

#include "options/game_global_settings.h"

bool HasProductPrefix(const std::string& productId, const std::string& prefix) {
  return productId.starts_with(GameGlobalSettings::AppBundleInfoSettings::APP_BUNDLE + prefix);
}

const ProductRow* ProductRows::Find(const std::string& productId) const {
  const ProductRow* found = nullptr;
  for (const ProductRow& row : rows_) {
    if (!HasProductPrefix(productId, row.prefix)) continue;
    if (!found || row.prefix.size() > found->prefix.size()) found = &row;
  }
  return found;
}
