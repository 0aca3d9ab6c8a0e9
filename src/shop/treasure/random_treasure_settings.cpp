/*
 * Checks, for items and generator parts, that what can cost gems has a price.
 */
#include "shop/treasure/random_treasure_settings.h"

#include <fmt/core.h>

#include "base/error.h"

static void RefuseMissingPrice(int itemId, TreasureRewardCostType costType, int gems) {
  // HC or AdOrHC with 0 gems throws, while Ad passes with 0.
  if (costType == TreasureRewardCostType::Ad || gems > 0) return;
  throw FormatError(fmt::format("the treasure {} is sold without a price", itemId));
}

void TreasureItemSettings::OnDeserialized() const {
  RefuseMissingPrice(itemId, costType, currencyAmount);
}

void TreasureSourceRewardSettings::OnDeserialized() const {
  RefuseMissingPrice(itemId, costType, currencyAmount);
}
