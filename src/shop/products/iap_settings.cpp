/*
 * Throws a FormatError when a currency, energy, experience or item reward has an amount below 1,
 * negative ones included. A payout that holds none of these passes.
 */
#include "shop/products/iap_settings.h"

#include <fmt/format.h>

#include "base/error.h"

void RefuseEmptyPayout(const std::string& product, const GenericRewardSettings& payout) {
  const auto& [currency, energy, experience, item, iap, liveOps, boardId] = payout;
  const bool isEmpty = (currency && currency->currencyAmount < 1) ||
                       (energy && energy->amount < 1) || (experience && experience->amount < 1) ||
                       (item && item->amount < 1);
  if (isEmpty) throw FormatError(fmt::format("the product {} pays an amount of 0", product));
}
