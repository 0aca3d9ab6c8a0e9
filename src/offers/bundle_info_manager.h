/*
 * One place to ask for the settings of a bundle, whatever its type. Products come from a common
 * list by id, looks and general settings from the catalog of the type. Only references are held,
 * so the settings must outlive this object.
 */
#pragma once

#include <memory>

#include "config/settings.h"
#include "offers/offer_settings.h"
#include "shop/bundles/bundle_products.h"

// What the settings say of all types of offers alike.
class BundleInfoManager {
 public:
  BundleInfoManager(const ISettings<BundlePropertySettings>& products,
                    const ISettings<RaffleBundleGeneralSettings>& raffle,
                    const ISettings<ProgressionBundleCatalogSettings>& progression,
                    const ISettings<OrderBundleCatalogSettings>& order,
                    const ISettings<LiveOpsBundleCatalogSettings>& liveOps,
                    const ISettings<UserCategorizationBundleCatalogSettings>& categories)
      : products_(products),
        raffle_(raffle),
        progression_(progression),
        order_(order),
        liveOps_(liveOps),
        categories_(categories) {}

  std::optional<BundleProductSettings> TryGetBundleProduct(int bundleId) const;  // none is logged
  // Absent if the catalog has no visuals for the id. Throws for Permanent, which has no catalog
  // here.
  std::optional<CyclicalBundleVisualSettings> GetVisualSettings(const BundleInfo& bundle) const;
  // Throws for Permanent too; the types in kOfferTypes are fine.
  bool CanShowOnInitialize(BundleType type) const { return General(type)->showOnInitialize; }

  // Keeps its catalog alive for as long as the caller holds it.
  std::shared_ptr<const CyclicalBundleGeneralSettings> General(BundleType type) const;

 private:
  std::shared_ptr<const BundleVisuals> Visuals(BundleType type) const;
  // Defined in the .cpp, so it can be used only there.
  template <class Act>
  auto Visit(BundleType type, Act act) const;  // with the catalog of the type

  const ISettings<BundlePropertySettings>& products_;
  const ISettings<RaffleBundleGeneralSettings>& raffle_;
  const ISettings<ProgressionBundleCatalogSettings>& progression_;
  const ISettings<OrderBundleCatalogSettings>& order_;
  const ISettings<LiveOpsBundleCatalogSettings>& liveOps_;
  const ISettings<UserCategorizationBundleCatalogSettings>& categories_;
};
