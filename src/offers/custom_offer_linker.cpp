/*
 * Composes an offer from wanted items in three steps: keep those with a known price, fill the free
 * places with random extras, and match the discounted total to a price tier. The tier's bundle id
 * becomes the offer id. Each step can end without an offer, and nothing is stored between calls.
 */
#include "offers/custom_offer_linker.h"

#include <algorithm>

#include "base/log.h"
#include "toolkit/random.h"

auto CustomOfferLinker::TryLinkOffer(const OrderedMap<int, int>& itemsToOffer) const
    -> std::optional<LinkedOffer> {
  const OrderBundleConfigSettings config = catalog_->orderBundleConfigSettings;
  std::vector<PricedItem> selected = Price(itemsToOffer);
  // The minimum counts wanted items before extras join. With a minimum of 2 and 3 places, two
  // priced items pass and get one extra; one priced item is refused.
  if (std::ssize(selected) < config.minOrderItemsPerBundle) return {};
  ThrowIn(selected, config.itemsPerBundle);
  // Too many priced items, or too few extras to fill the places, end here.
  if (selected.empty() || std::ssize(selected) != config.itemsPerBundle) return {};

  LinkedOffer offer;
  int gems = 0;
  for (const auto& [item, amount] : selected) {
    offer.selectedItems.Add(item.itemId, amount);
    gems += amount * item.price;
  }
  // For example, 50 gems at 0.1 each with a discount of 0.2 give 50 * 0.1 * 0.8 = 4.
  const float price =
      static_cast<float>(gems) * config.pricePerGem * (1 - config.totalBundleDiscount);
  const std::optional<int> tier = TierFor(price);
  if (!tier) return {};
  offer.offerId = *tier;
  return offer;
}

auto CustomOfferLinker::Price(const OrderedMap<int, int>& items) const -> std::vector<PricedItem> {
  const auto settings = items_.Value();
  const auto& prices = settings->bundleItemPriceSettings;
  std::vector<PricedItem> priced;
  for (const auto& [id, amount] : items) {
    const auto price = std::ranges::find(prices, id, &OfferItemPriceSettings::itemId);
    // Items without a price are left out silently, which can bring the list below the minimum.
    if (price != prices.end()) priced.push_back({*price, amount});
  }
  return priced;
}

void CustomOfferLinker::ThrowIn(std::vector<PricedItem>& selected, int count) const {
  // This is a copy, so the removals below do not touch the settings. Items already selected are
  // taken out first, so none is thrown in again.
  auto extras = backfill_->backfillRewardPriceSettings;
  std::erase_if(extras, [&](const OfferItemPriceSettings& extra) {
    return std::ranges::any_of(
        selected, [&](const PricedItem& each) { return each.item.itemId == extra.itemId; });
  });
  while (std::ssize(selected) < count && !extras.empty()) {
    // Range must leave out its upper bound, or the iterator could point past the last extra.
    const auto extra = extras.begin() + random_.Range(0, static_cast<int>(extras.size()));
    selected.push_back({*extra, 1});
    extras.erase(extra);
  }
}

// The last one that is not above the price, or the first.
std::optional<int> CustomOfferLinker::TierFor(float price) const {
  const auto settings = tiers_.Value();
  const auto& tiers = settings->tierPriceSettings;
  if (tiers.empty()) {
    LogError("Offers for orders have no price");
    return {};
  }
  int fitting = tiers.front().bundleId;
  for (const OfferTierPriceSettings& tier : tiers) {
    // Tiers need ascending prices, as the last match wins: for a price of 4 and tiers of 2, 3.5
    // and 6, the one at 3.5 is taken.
    if (tier.price <= price) fitting = tier.bundleId;
  }
  return fitting;
}

bool CustomOfferLinker::HasTier(int bundleId) const {
  return std::ranges::count(tiers_->tierPriceSettings, bundleId,
                            &OfferTierPriceSettings::bundleId) > 0;
}
