/*
 * Checks rules once they are read and throws on those that the selection could not work with.
 */
#include "orders/choice/order_item_selector_settings.h"

#include <fmt/core.h>

#include "base/error.h"
#include "base/json.h"

void OrderItemSelectionRuleSettings::OnDeserialized() const {
  if (NameOf(domainType).empty()) throw FormatError("domainType names no measure");
  // ApplyTransformation divides by their difference.
  if (zeroMapping == oneMapping) throw FormatError("zeroMapping and oneMapping are the same");
}

void OrderItemSelectionLegacyRuleSettings::OnDeserialized() const {
  if (!type) throw FormatError("a rule has no type");
}

void OrderItemSelectorFilterRuleSettings::OnDeserialized() const {
  if (!type) {
    throw FormatError(fmt::format("Missing 'type' field in filter rule JSON: {0}.", ToJson(*this)));
  }
  // Invalid has a name in the table, so the settings could spell it out; it is refused here.
  if (type == OrderItemSelectorFilterRuleType::Invalid) throw ArgumentError("type");
}
