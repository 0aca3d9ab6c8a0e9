/*
 * Looks special orders up by id, and refuses a repeated id or an order without a character of its
 * own.
 */
#include "orders/special/special_order_settings.h"

#include <fmt/core.h>

#include "base/error.h"

void SpecialOrderSettings::OnDeserialized() const {
  // An empty text counts as missing and is refused too.
  if (overrideCharacterId && !overrideCharacterId->empty()) return;
  throw InvalidOperationError(
      fmt::format("Special order with id {0} does not have a override for its character id.", id));
}

const SpecialOrderSettings* SpecialOrderCollectionSettings::FindOrder(int orderId) const {
  for (const SpecialOrderSettings& order : orders) {
    // Ids are unique once loaded, so the first match is the one.
    if (order.id == orderId) return &order;
  }
  return nullptr;
}

void SpecialOrderCollectionSettings::OnDeserialized() const {
  std::vector<int> ids;
  for (const SpecialOrderSettings& order : orders) ids.push_back(order.id);
  RefuseRepeatedIds(ids, "special order");
}
