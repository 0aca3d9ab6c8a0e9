/*
 * Takes the value of a pack from its first payout that has a currency; payouts before it are
 * skipped and later ones are ignored.
 */
#include "shop/products/currency_products.h"

#include "base/error.h"

CurrencyInfo BaseCurrencyIAPModel::RewardValue() const {
  for (const GenericRewardSettings& payout : Payouts()) {
    if (const auto& currency = payout.currencyReward) {
      return {currency->currencyAmount, currency->currencyType, currency->mapId};
    }
  }
  throw InvalidOperationError(Id() + " pays no currency");
}
