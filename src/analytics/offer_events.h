/*
 * Declares the stateless senders for offer events, with one group for a single bundle and one for
 * a pair. Each takes the manager to send through, so no object has to be made or kept.
 */
#pragma once

#include <string>

class IAnalyticsManager;

// What is reported of bundles that are offered for a while.
struct OfferEvents {
  static void BundleTrigger(IAnalyticsManager& analytics, const std::string& productId);
  static void BundleOfferView(IAnalyticsManager& analytics, const std::string& productId);
  static void BundleOpenButtonClicked(IAnalyticsManager& analytics, const std::string& productId);
  // The type by its name.
  static void BundleBuyButtonClicked(IAnalyticsManager& analytics, const std::string& productId,
                                     const std::string& bundleType);
  static void BundleOfferRethink(IAnalyticsManager& analytics, const std::string& productId);

  // Two bundles side by side.
  static void MultipleBundleOfferTrigger(IAnalyticsManager& analytics,
                                         const std::string& productId);
  static void MultipleBundleOfferView(IAnalyticsManager& analytics, const std::string& productId1,
                                      const std::string& productId2);
  // Takes no product id, so the event does not tell which bundle was clicked;
  // MultipleBundleOfferBuy does name its product.
  static void MultipleBundleOfferClick(IAnalyticsManager& analytics);
  static void MultipleBundleOfferBuy(IAnalyticsManager& analytics, const std::string& productId);
};
