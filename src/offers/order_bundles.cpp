/*
 * Walks the active orders from the hardest down and offers the missing items of the first one that
 * no running order bundle covers and that the linker can match.
 */
#include "offers/order_bundles.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "offers/bundle_offer_manager_model.h"
#include "offers/custom_offer_linker.h"
#include "orders/order_manager_model.h"

// An order that he cannot make yet comes last.
static float DifficultyOf(const OrderPtr& order) {
  // NaN has no place among other numbers and would break the sort; minus infinity falls to the end
  // of the descending order.
  const float difficulty = order->Data().difficultyScore;
  return std::isnan(difficulty) ? -std::numeric_limits<float>::infinity() : difficulty;
}

std::optional<BundleChoice> OrderBundles::Choose() const {
  std::vector<OrderPtr> orders = orders_.ActiveOrders();
  std::ranges::stable_sort(orders, std::greater(), DifficultyOf);
  for (const OrderPtr& order : orders) {
    const OrderedMap<int, int> missing = order->MissingItems();
    if (missing.empty() || AreOffered(missing)) continue;
    if (auto offer = linker_.TryLinkOffer(missing)) {
      return BundleChoice{offer->offerId, {}, std::move(offer->selectedItems)};
    }
  }
  return {};
}

bool OrderBundles::AreOffered(const OrderedMap<int, int>& items) const {
  return std::ranges::any_of(offers_.ActiveOffers(BundleType::Order), [&](const auto* offer) {
    const auto& offered = offer->Info().offeredItems;
    // Further items in the offer do not matter, but amounts must be equal: missing {5: 2} is
    // covered by {5: 2, 7: 1}, not by {5: 3}.
    return offered && std::ranges::all_of(items, [&](const auto& item) {
             const int* amount = offered->Find(item.first);
             return amount && *amount == item.second;
           });
  });
}
