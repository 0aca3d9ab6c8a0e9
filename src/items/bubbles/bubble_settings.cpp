/*
 * Rejects bubble settings that would offer an item for currency without a price above zero.
 */
#include "items/bubbles/bubble_settings.h"

#include <fmt/core.h>

#include "base/error.h"

namespace {

void RefuseMissingPrice(int itemId, DynamicCostType type,
                        const std::optional<CurrencyRewardSettings>& price) {
  if (type == DynamicCostType::Ad || type == DynamicCostType::Free) return;
  if (price && price->currencyAmount > 0) return;
  throw FormatError(fmt::format("the bubble of item {} is sold without a price", itemId));
}

}  // namespace

void BubbleSettings::OnDeserialized() const {
  // Zero stands for no random item, so its price is not checked.
  if (general.randomItem != 0) {
    RefuseMissingPrice(general.randomItem, general.randomItemCostType, general.randomItemCostPrice);
  }
  for (const BubbleItemSettings& item : items) {
    // An item with no chance of a copy may lack a price.
    if (item.duplicateChance > 0) RefuseMissingPrice(item.itemId, item.costType, item.costPrice);
  }
}
