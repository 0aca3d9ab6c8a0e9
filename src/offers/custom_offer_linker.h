#pragma once

#include "config/settings.h"
#include "offers/offer_settings.h"

class IRandomProvider;

// Makes an offer of a few items: what is wanted, something thrown in, and a price.
class CustomOfferLinker {
 public:
  struct LinkedOffer {
    int offerId = {};
    OrderedMap<int, int> selectedItems = {};
  };

  CustomOfferLinker(const ISettings<OrderBundleCatalogSettings>& catalog,
                    const ISettings<OrderBundleItemRewardSettings>& items,
                    const ISettings<OrderBundleBackfillRewardSettings>& backfill,
                    const ISettings<OrderBundleTierPriceCatalogSettings>& tiers,
                    IRandomProvider& random)
      : catalog_(catalog), items_(items), backfill_(backfill), tiers_(tiers), random_(random) {}

  // None: too few of them have a price, or they are too many.
  std::optional<LinkedOffer> TryLinkOffer(const OrderedMap<int, int>& itemsToOffer) const;
  bool HasTier(int bundleId) const;

 private:
  struct PricedItem {
    OfferItemPriceSettings item;
    int amount;
  };

  std::vector<PricedItem> Price(const OrderedMap<int, int>& items) const;
  void ThrowIn(std::vector<PricedItem>& selected, int count) const;
  std::optional<int> TierFor(float price) const;

  const ISettings<OrderBundleCatalogSettings>& catalog_;
  const ISettings<OrderBundleItemRewardSettings>& items_;
  const ISettings<OrderBundleBackfillRewardSettings>& backfill_;
  const ISettings<OrderBundleTierPriceCatalogSettings>& tiers_;
  IRandomProvider& random_;
};
