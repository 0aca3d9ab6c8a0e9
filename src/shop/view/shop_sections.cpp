/*
 * Fallbacks for sections whose templates lack the optional parts, and a linear search for a
 * section's row, where the first one added wins.
 */
#include "shop/view/shop_sections.h"

#include <algorithm>

Object& BaseShopSaleView::ScrollTarget() const {
  return scrollTarget_ ? *scrollTarget_ : GetObject();
}

void BaseShopSaleView::SetLoadingActive(bool isLoading) {
  if (loading_) loading_->SetActive(isLoading);
  entries_->SetActive(!isLoading);
}

const ShopSectionRow* ShopSectionRows::Find(ShopSection section) const {
  const auto found = std::ranges::find(rows_, section, &ShopSectionRow::section);
  return found == rows_.end() ? nullptr : &*found;
}
