/*
 * Declares the selector that turns the missing items of active orders into a bundle choice.
 */
#pragma once

#include "offers/bundle_selector_model.h"

class CustomOfferLinker;
class IOrderManagerModel;

// What the neighbours wait for, the hardest order first.
class OrderBundles {
 public:
  OrderBundles(const IOrderManagerModel& orders, const BundleOfferManagerModel& offers,
               const CustomOfferLinker& linker)
      : orders_(orders), offers_(offers), linker_(linker) {}

  // Empty when each order is complete, already covered or without a matching offer.
  std::optional<BundleChoice> Choose() const;

 private:
  bool AreOffered(const OrderedMap<int, int>& items) const;

  // Held by reference, so all three must outlive this object.
  const IOrderManagerModel& orders_;
  const BundleOfferManagerModel& offers_;
  const CustomOfferLinker& linker_;
};
