/*
 * Builds the events about bundles on offer and hands them to the analytics manager for Firebase.
 * Events about one bundle go through SendBundleEvent, and those about a pair through
 * SendMultipleBundleEvent. Both pass on a function that builds the parameters from the play
 * statistics it is given, so the totals are read when that function is called and not when the
 * offer method is.
 */
#include "analytics/offer_events.h"

#include <utility>

#include "analytics/analytics.h"

namespace {

// Puts the purchase count and the product first, then what the caller adds; the default adds
// nothing.
void SendBundleEvent(IAnalyticsManager& analytics, const char* name, const std::string& productId,
                     AnalyticsParameters more = {}) {
  // The capture copies the product id and the extra parameters, so the function does not depend on
  // the caller's strings still being there when it is called.
  analytics.SendEvent(name, Sinks::Firebase, [=](const PlayStatistics& statistics) {
    AnalyticsParameters parameters = {{"total_iap_purchases", statistics.TotalIAPPurchases()},
                                      {"product_id", productId}};
    for (const auto& [key, value] : more) parameters.Add(key, value);
    return parameters;
  });
}

// Differs from the single-bundle helper in sending the play time too, and in leaving it to the
// caller to name the products, since there may be none, one or two.
void SendMultipleBundleEvent(IAnalyticsManager& analytics, const char* name,
                             AnalyticsParameters products) {
  analytics.SendEvent(name, Sinks::Firebase, [=](const PlayStatistics& statistics) {
    // The order is play time, products, purchase count.
    AnalyticsParameters parameters = {{"total_in_app_time", statistics.TotalTimePlayed()}};
    for (const auto& [key, value] : products) parameters.Add(key, value);
    parameters.Add("total_iap_purchases", statistics.TotalIAPPurchases());
    return parameters;
  });
}

}  // namespace

void OfferEvents::BundleTrigger(IAnalyticsManager& analytics, const std::string& productId) {
  SendBundleEvent(analytics, "limited_time_offer_trigger", productId);
}

void OfferEvents::BundleOfferView(IAnalyticsManager& analytics, const std::string& productId) {
  SendBundleEvent(analytics, "limited_time_offer_view", productId);
}

void OfferEvents::BundleOpenButtonClicked(IAnalyticsManager& analytics,
                                          const std::string& productId) {
  SendBundleEvent(analytics, "limited_time_offer_click", productId);
}

void OfferEvents::BundleBuyButtonClicked(IAnalyticsManager& analytics, const std::string& productId,
                                         const std::string& bundleType) {
  // Sends three parameters: total_iap_purchases, product_id and then bundle_type.
  SendBundleEvent(analytics, "limited_time_offer_buy", productId, {{"bundle_type", bundleType}});
}

void OfferEvents::BundleOfferRethink(IAnalyticsManager& analytics, const std::string& productId) {
  SendBundleEvent(analytics, "one_time_offer_rethink", productId);
}

void OfferEvents::MultipleBundleOfferTrigger(IAnalyticsManager& analytics,
                                             const std::string& productId) {
  SendMultipleBundleEvent(analytics, "multiple_bundle_offer_trigger", {{"product_id", productId}});
}

void OfferEvents::MultipleBundleOfferView(IAnalyticsManager& analytics,
                                          const std::string& productId1,
                                          const std::string& productId2) {
  // Numbered keys keep the two products apart; their order is the order of the arguments.
  SendMultipleBundleEvent(analytics, "multiple_bundle_offer_view",
                          {{"product_id_1", productId1}, {"product_id_2", productId2}});
}

void OfferEvents::MultipleBundleOfferClick(IAnalyticsManager& analytics) {
  // With an empty product list, just the play time and the purchase count go out.
  SendMultipleBundleEvent(analytics, "multiple_bundle_offer_click", {});
}

void OfferEvents::MultipleBundleOfferBuy(IAnalyticsManager& analytics,
                                         const std::string& productId) {
  SendMultipleBundleEvent(analytics, "multiple_bundle_offer_buy", {{"product_id", productId}});
}
