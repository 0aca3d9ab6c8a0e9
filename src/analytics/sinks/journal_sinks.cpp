/*
 * Writes what the attribution and social services are told to the journal, marked with the sink it
 * was meant for. Arguments that an interface passes one by one are gathered into named parameters.
 */
#include "analytics/sinks/journal_sinks.h"

void JournalAttribution::LogEvent(const std::string& name) {
  journal_.LogEvent(Sinks::Singular, name, {});
}

void JournalAttribution::LogPurchase(const std::string& productId, double price,
                                     const std::string& currencyCode, bool isRestored) {
  journal_.LogEvent(Sinks::Singular, "purchase",
                    {{"product_id", productId},
                     {"price", price},
                     {"currency", currencyCode},
                     {"is_restored", isRestored}});
}

void JournalAttribution::LogAdRevenue(const AdRevenue& revenue) {
  journal_.LogEvent(Sinks::Singular, "ad_revenue",
                    {{"mediation_platform", revenue.mediationPlatform},
                     {"currency", revenue.currencyCode},
                     {"value", revenue.value},
                     {"ad_unit_id", revenue.adUnitId},
                     {"network_name", revenue.networkName},
                     {"placement_name", revenue.placementName},
                     {"ad_type", revenue.adType}});
}

// Sets the flag before it returns a finished task, so a caller that awaits it can use the service
// straight away.
Task<> JournalSocialService::Initialize() {
  isInitialized_ = true;
  return Finished();
}

void JournalSocialService::LogAppEvent(const std::string& name, std::optional<double> valueToSum,
                                       const JsonValue::Object& parameters) {
  // Works on a copy, as the caller's parameters are const. An absent value adds no key, while a
  // value of 0 is written.
  JsonValue::Object content = parameters;
  if (valueToSum) content.Add("value_to_sum", *valueToSum);
  journal_.LogEvent(Sinks::Facebook, name, content);
}

void JournalSocialService::LogPurchase(double amount, const std::string& currencyCode,
                                       const JsonValue::Object& parameters) {
  // Amount and currency come first, then the caller's parameters: 4.99 in EUR is followed by the
  // product id, result and the others that ShopEvents sends.
  JsonValue::Object content = {{"amount", amount}, {"currency", currencyCode}};
  for (const auto& [key, value] : parameters) content.Add(key, value);
  journal_.LogEvent(Sinks::Facebook, "purchase", content);
}
