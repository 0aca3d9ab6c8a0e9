/*
 * Takes payment and reports it. SpendOn spends from the wallet first and calls LogPurchase only if
 * that succeeded, so a refused payment is never reported.
 */
#include "economy/wallets/currency_spent_analytics.h"

#include "analytics/economy_events.h"
#include "economy/wallets/absolute_currency.h"

bool ICurrencySpentAnalytics::SpendOn(CurrencySpentSource source, const AbsoluteCurrency& price) {
  if (!price.Spend()) return false;
  LogPurchase(source, price.Type(), price.Value());
  return true;
}

void CurrencySpentAnalytics::LogPurchase(CurrencySpentSource source, CurrencyType currencyType,
                                         int price) {
  // A free purchase still succeeds in SpendOn, but sends no event.
  if (price == 0) return;
  if (currencyType == CurrencyType::Hard) {
    EconomyEvents::HardCurrencyWalletSpend(analytics_, source, price);
  } else {
    EconomyEvents::SoftCurrencyWalletSpend(analytics_, source, price);
  }
}
