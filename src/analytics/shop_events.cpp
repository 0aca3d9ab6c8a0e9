/*
 * Turns purchases into analytics events. A store transaction becomes one detailed event and one
 * whose name carries the result, and a successful one is first raised as OnPurchase for the
 * services that count purchases. Items bought inside the game take a shorter path: what was paid
 * is reduced to a single number and sent to Firebase with the item's id.
 */
#include "analytics/shop_events.h"

#include <fmt/core.h>

#include "analytics/analytics.h"

namespace {

constexpr const char* kSuccess = "success";

// Being free is asked first, so a free item gives -1 whatever its cost type. After that the
// currency's own number is used for a currency cost, 2 for an ad and 0 for the rest.
int GetUsedCurrency(DynamicCostType costType, CurrencyType currency, bool isFree) {
  if (isFree) return -1;
  if (costType == DynamicCostType::Currency) return static_cast<int>(currency);
  return costType == DynamicCostType::Ad ? 2 : 0;
}

void SendBoughtItem(IAnalyticsManager& analytics, const char* name, int itemId, int usedCurrency) {
  analytics.SendEvent(name, Sinks::Firebase,
                      AnalyticsParameters{{"item_id", itemId}, {"currency_used", usedCurrency}});
}

}  // namespace

void ShopEvents::ShopTransactionResultSuccess(IAnalyticsManager& analytics,
                                              const ReportedProduct& product, int hardCurrency) {
  ShopTransactionResult(analytics, product, kSuccess, hardCurrency);
}

void ShopEvents::ShopTransactionResult(IAnalyticsManager& analytics, const ReportedProduct& product,
                                       const std::string& result, int hardCurrency) {
  const bool isSuccess = result == kSuccess;
  const AnalyticsParameters parameters = {
      {"product_id", product.id},
      {"purchase_result", result},
      {"revenue", isSuccess ? fmt::format("{}", product.price) : "0"},
      {"hc_current", hardCurrency}};
  if (isSuccess) analytics.OnPurchase.Raise(product, parameters);
  analytics.SendEvent("transaction_iap", Sinks::Firebase | Sinks::Engine | Sinks::Singular,
                      parameters);
  // The result becomes part of the name, as in "transaction_iap_success", and no parameters go
  // with it.
  analytics.SendEvent("transaction_iap_" + result, Sinks::Engine);
}

void ShopEvents::BoughtItem(IAnalyticsManager& analytics, int itemId, DynamicCostType costType,
                            CurrencyType currency, bool isFree) {
  SendBoughtItem(analytics, "bought_item", itemId, GetUsedCurrency(costType, currency, isFree));
}

void ShopEvents::BoughtDailyItem(IAnalyticsManager& analytics, int itemId, DynamicCostType costType,
                                 CurrencyType currency, bool isFree) {
  SendBoughtItem(analytics, "bought_daily_item", itemId,
                 GetUsedCurrency(costType, currency, isFree));
}
