/*
 * Refuses a shop layout that names a section twice: fewer distinct sections than entries means a
 * repeat, so order and position don't matter.
 */
#include "economy/shop/shop_layout_settings.h"

#include "base/error.h"
#include "toolkit/sequences.h"

void ShopLayoutCatalogSettings::OnDeserialized() const {
  const auto sections = DistinctBy(shopLayoutSettings, &ShopLayoutSettings::section);
  if (sections.size() < shopLayoutSettings.size()) throw FormatError("a section is listed twice");
}
