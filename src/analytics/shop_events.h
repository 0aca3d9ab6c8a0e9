#pragma once

#include <string>

#include "values/currency_type.h"

class IAnalyticsManager;

// What the store calls a product, and what the player pays for it there.
struct ReportedProduct {
  std::string id;
  double price = 0;
  std::string currencyCode;  // EUR
};

// What is reported of purchases, in the store and for the game's own currency.
struct ShopEvents {
  // Services that count purchases hear of it too, through OnPurchase.
  static void ShopTransactionResultSuccess(IAnalyticsManager& analytics,
                                           const ReportedProduct& product, int hardCurrency);
  // Tells why a purchase failed, by the name that the store has for it.
  static void ShopTransactionResult(IAnalyticsManager& analytics, const ReportedProduct& product,
                                    const std::string& result, int hardCurrency);

  static void BoughtItem(IAnalyticsManager& analytics, int itemId, DynamicCostType costType,
                         CurrencyType currency, bool isFree);
  static void BoughtDailyItem(IAnalyticsManager& analytics, int itemId, DynamicCostType costType,
                              CurrencyType currency, bool isFree);
};
