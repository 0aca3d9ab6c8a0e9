/*
 * Builds one selector for each row of a table that pairs an offer type with its shop section, its
 * way of choosing and its test for known ids. The rest of the selection logic is shared, so the
 * types differ only in these rows.
 */
#include "offers/bundle_selectors.h"

#include "base/error.h"
#include "offers/bundle_choices.h"
#include "offers/custom_offer_linker.h"
#include "offers/order_bundles.h"

BundleSelectors::BundleSelectors(const BundleSelectorModel::Tools& tools,
                                 const BundleChoices& catalogs, const OrderBundles& orders,
                                 const CustomOfferLinker& linker, const LiveOpsBundles& liveOps) {
  // The lambdas are copied into the selectors and run long after this constructor, so the
  // catalogs, orders, linker and live ops objects must outlive them. Live ops ids are read anew at
  // each choice.
  const OfferTypeRow rows[] = {
      {BundleType::Raffle, ShopSection::RaffleBundles, [&] { return catalogs.FromRaffle(); },
       [&](int id) { return catalogs.IsInRaffle(id); }},
      {BundleType::Progression, ShopSection::ProgressionBundles,
       [&] { return catalogs.FromProgression(); },
       [&](int id) { return catalogs.IsInProgression(id); }},
      {BundleType::UserCategorization, ShopSection::UserCategorization,
       [&] { return catalogs.FromCategories(); },
       [&](int id) { return catalogs.IsInCategories(id); }},
      {BundleType::Order, ShopSection::OrderBundles, [&] { return orders.Choose(); },
       [&](int id) { return linker.HasTier(id); }},
      {BundleType::LiveOps, ShopSection::LiveOpsBundles,
       [&] { return catalogs.FromLiveOps(liveOps.Ids()); },
       [&](int id) { return catalogs.IsInLiveOps(id); }},
  };
  for (const OfferTypeRow& row : rows) {
    // Each selector has its own heap allocation because the trigger moments keep its address,
    // which must not change as the vector grows.
    selectors_.push_back(std::make_unique<BundleSelectorModel>(row, tools));
  }
}

void BundleSelectors::Initialize() {
  for (const auto& selector : selectors_) selector->Initialize();
}

BundleSelectorModel& BundleSelectors::Get(BundleType type) const {
  for (const auto& selector : selectors_) {
    if (selector->Type() == type) return *selector;
  }
  // Reached for a bundle type that has no row in the table.
  throw ArgumentError("nobody chooses bundles of the type " + std::string(NameOf(type)));
}
