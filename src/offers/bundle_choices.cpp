/*
 * Picks the next bundle for a player from one of four catalogs, and keeps the list of bundles that
 * live events have named. A bundle is a candidate only if the offer manager can still register its
 * id and its requirements are met. Raffle and categories draw by chance, progression and live ops
 * take the first that fits. Nothing is registered here: the caller gets the id with the
 * requirements it was chosen under, or an empty result.
 */
#include "offers/bundle_choices.h"

#include <algorithm>

#include "base/log.h"
#include "economy/unlocks/feature_unlocks.h"
#include "offers/bundle_offer_manager_model.h"
#include "offers/bundle_requirement_model.h"
#include "toolkit/weighted_random.h"

std::optional<BundleChoice> BundleChoices::FromRaffle() const {
  const auto catalog = raffle_.Value();
  std::vector<RaffleBundlePoolSettings> pools = catalog->bundlePools;
  // Requirements belong to the pool, not to the single bundle, so they are settled once before the
  // draws.
  std::erase_if(pools, [&](const RaffleBundlePoolSettings& pool) {
    return !requirements_.RequirementsAchieved(BundleType::Raffle, pool.requirements);
  });
  while (!pools.empty()) {
    // A copy, because it is still needed to find the pool when it is erased below.
    const RaffleBundlePoolSettings pool =
        WeightedRandom(pools, &RaffleBundlePoolSettings::poolChance, random_);
    std::vector<RaffleBundleSettings> bundles = catalog->raffleBundles;
    std::erase_if(bundles, [&](const RaffleBundleSettings& bundle) {
      return bundle.poolId != pool.poolId || !offers_.CanRegisterBundleById(bundle.bundleId);
    });
    if (!bundles.empty()) {
      const int id = WeightedRandom(bundles, &RaffleBundleSettings::bundleChance, random_).bundleId;
      return BundleChoice{id, pool.requirements};
    }
    // A pool with nothing free is taken out and the draw repeated. With chances 70 and 30, if the
    // first has only taken bundles, the second is drawn alone. Each round removes one pool, so the
    // loop ends.
    pools.erase(std::ranges::find(pools, pool));
  }
  return {};
}

std::optional<BundleChoice> BundleChoices::FromProgression() const {
  const auto catalog = progression_.Value();
  // The order of the catalog decides: an earlier bundle that fits hides all later ones.
  for (const ProgressionBundleSettings& bundle : catalog->progressionBundles) {
    if (offers_.CanRegisterBundleById(bundle.bundleId) &&
        requirements_.RequirementsAchieved(BundleType::Progression, bundle.requirements)) {
      return BundleChoice{bundle.bundleId, bundle.requirements};
    }
  }
  return {};
}

std::optional<BundleChoice> BundleChoices::FromCategories() const {
  const auto catalog = categories_.Value();
  for (const UserCategorizationBundleOfferSettings& offer : catalog->userCategorizationOffers) {
    auto chances = offer.chanceSettings;
    // Taken bundles leave before the draw: of chances 50, 30 and 20 with the first one taken, only
    // 30 and 20 take part. If none is left, the next offer is tried.
    std::erase_if(chances, [&](const UserCategorizationBundleChanceSettings& chance) {
      return !offers_.CanRegisterBundleById(chance.id);
    });
    if (chances.empty() ||
        !requirements_.RequirementsAchieved(BundleType::UserCategorization, offer.requirements)) {
      continue;
    }
    const auto& chance =
        WeightedRandom(chances, &UserCategorizationBundleChanceSettings::chance, random_);
    return BundleChoice{chance.id, offer.requirements};
  }
  return {};
}

std::optional<BundleChoice> BundleChoices::FromLiveOps(const std::vector<int>& bundleIds) const {
  const auto catalog = liveOps_.Value();
  // The order of bundleIds decides here, not that of the catalog. An id without settings is logged
  // and passed over.
  for (const int id : bundleIds) {
    const auto bundle =
        std::ranges::find(catalog->liveOpsBundles, id, &LiveOpsBundleSettings::bundleId);
    if (bundle == catalog->liveOpsBundles.end()) {
      LogError("Live ops bundle settings not found for bundle id: {0}", id);
    } else if (offers_.CanRegisterBundleById(id) &&
               requirements_.RequirementsAchieved(BundleType::LiveOps, bundle->requirements)) {
      return BundleChoice{id, bundle->requirements};
    }
  }
  return {};
}

// Asks only whether the catalog lists the id, not whether it could be offered now.
bool BundleChoices::IsInRaffle(int bundleId) const {
  return std::ranges::count(raffle_->raffleBundles, bundleId, &RaffleBundleSettings::bundleId) > 0;
}

bool BundleChoices::IsInProgression(int bundleId) const {
  return std::ranges::count(progression_->progressionBundles, bundleId,
                            &ProgressionBundleSettings::bundleId) > 0;
}

bool BundleChoices::IsInCategories(int bundleId) const {
  return std::ranges::any_of(categories_->userCategorizationOffers, [&](const auto& offer) {
    return std::ranges::count(offer.chanceSettings, bundleId,
                              &UserCategorizationBundleChanceSettings::id) > 0;
  });
}

bool BundleChoices::IsInLiveOps(int bundleId) const {
  return std::ranges::count(liveOps_->liveOpsBundles, bundleId, &LiveOpsBundleSettings::bundleId) >
         0;
}

bool LiveOpsBundles::IsEnabled() const {
  return unlocks_.IsShopSectionEnabled(ShopSection::LiveOpsBundles);
}

void LiveOpsBundles::SubscribeOffers(const std::set<int>& offerIds) {
  if (!IsEnabled()) return;
  for (const int id : offerIds) {
    // An id keeps its first place: 7, 3 and then a set of 3 and 5 gives 7, 3, 5.
    if (std::ranges::count(ids_, id) == 0) ids_.push_back(id);
  }
}

void LiveOpsBundles::UnsubscribeOffers(const std::set<int>& offerIds) {
  if (!IsEnabled()) return;
  // The ids go first, so that whoever hears of the ended offers no longer finds them in Ids.
  std::erase_if(ids_, [&](int id) { return offerIds.contains(id); });
  offers_.TryClearOffers(offerIds);
}
