/*
 * Looks up the settings of a bundle by id or type, so that callers need not know that each type
 * has a catalog of its own. GetVisualSettings goes through Visuals, and Visuals and General both
 * go through Visit, which picks the catalog.
 */
#include "offers/bundle_info_manager.h"

#include <algorithm>

#include "base/error.h"

std::optional<BundleProductSettings> BundleInfoManager::TryGetBundleProduct(int bundleId) const {
  const auto products = products_.Value();
  // Points into products, so the settings are copied out before that goes away.
  const BundleProductSettings* found = products->TryGetBundleProduct(bundleId);
  return found ? std::optional(*found) : std::nullopt;
}

std::optional<CyclicalBundleVisualSettings> BundleInfoManager::GetVisualSettings(
    const BundleInfo& bundle) const {
  const auto visuals = Visuals(bundle.bundleType);
  const auto found =
      std::ranges::find(*visuals, bundle.bundleId, &CyclicalBundleOfferVisualSettings::bundleId);
  return found == visuals->end() ? std::nullopt : std::optional(found->visualSettings);
}

// act is compiled for each catalog type and must return the same type for all, hence the full
// return type in the lambdas below.
template <class Act>
auto BundleInfoManager::Visit(BundleType type, Act act) const {
  switch (type) {
    case BundleType::Raffle:
      return act(raffle_.Value());
    case BundleType::Progression:
      return act(progression_.Value());
    case BundleType::Order:
      return act(order_.Value());
    case BundleType::LiveOps:
      return act(liveOps_.Value());
    case BundleType::UserCategorization:
      return act(categories_.Value());
    case BundleType::Permanent:
      break;
  }
  // Permanent ends here, and the message then ends with its value, 3.
  throw ArgumentError("no offers have the bundle type " + std::to_string(static_cast<int>(type)));
}

std::shared_ptr<const CyclicalBundleGeneralSettings> BundleInfoManager::General(
    BundleType type) const {
  return Visit(type, [](const auto& catalog) {
    // Shares ownership of the whole catalog but points at one member, which so lives as long as
    // the result.
    return std::shared_ptr<const CyclicalBundleGeneralSettings>(catalog, &catalog->generalSettings);
  });
}

std::shared_ptr<const BundleVisuals> BundleInfoManager::Visuals(BundleType type) const {
  return Visit(type, [](const auto& catalog) {
    return std::shared_ptr<const BundleVisuals>(catalog, &catalog->visualsSettings);
  });
}
