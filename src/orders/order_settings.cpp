/*
 * Adds up the coins an order pays, and rejects lists that use an id twice.
 */
#include "orders/order_settings.h"

#include <fmt/core.h>

#include <algorithm>

#include "base/error.h"

int OrderSettings::Price() const {
  int coins = 0;
  for (const GenericRewardSettings& reward : rewards) {
    const auto& currency = reward.currencyReward;
    if (currency && currency->currencyType == CurrencyType::Soft) coins += currency->currencyAmount;
  }
  return coins;
}

void RefuseRepeatedIds(std::vector<int> ids, std::string_view what) {
  // Sorting puts equal ids side by side, so 3, 1, 3 becomes 1, 3, 3 and the error names 3. The
  // list is a copy, so the caller's order stays.
  std::sort(ids.begin(), ids.end());
  const auto twice = std::adjacent_find(ids.begin(), ids.end());
  if (twice != ids.end()) throw FormatError(fmt::format("{} {} stands twice", what, *twice));
}
