/*
 * Declares the chooser of bundles and the receiver of those that live events name. BundleChoices
 * only reads the offer manager, while LiveOpsBundles may also end its offers. Both hold
 * references, so settings, unlocks, manager and random source must outlive them. The two do not
 * know each other: FromLiveOps works on whatever ids its caller passes.
 */
#pragma once

#include <set>
#include <vector>

#include "offers/bundle_selector_model.h"
#include "offers/live_ops_offerable.h"

class BundleRequirementModel;
class IRandomProvider;

// What the catalogs have for this player now.
class BundleChoices {
 public:
  BundleChoices(const ISettings<RaffleBundleGeneralSettings>& raffle,
                const ISettings<ProgressionBundleCatalogSettings>& progression,
                const ISettings<LiveOpsBundleCatalogSettings>& liveOps,
                const ISettings<UserCategorizationBundleCatalogSettings>& categories,
                const BundleRequirementModel& requirements, const BundleOfferManagerModel& offers,
                IRandomProvider& random)
      : raffle_(raffle),
        progression_(progression),
        liveOps_(liveOps),
        categories_(categories),
        requirements_(requirements),
        offers_(offers),
        random_(random) {}

  // Empty if nothing fits. The draw uses the random source, so two calls in a row may differ even
  // though the method is const.
  std::optional<BundleChoice> FromRaffle() const;
  std::optional<BundleChoice> FromProgression() const;
  std::optional<BundleChoice> FromCategories() const;
  // Earlier ids are preferred to later ones.
  std::optional<BundleChoice> FromLiveOps(const std::vector<int>& bundleIds) const;

  // These look at the catalog alone and ignore requirements and running offers.
  bool IsInRaffle(int bundleId) const;
  bool IsInProgression(int bundleId) const;
  bool IsInCategories(int bundleId) const;
  bool IsInLiveOps(int bundleId) const;

 private:
  const ISettings<RaffleBundleGeneralSettings>& raffle_;
  const ISettings<ProgressionBundleCatalogSettings>& progression_;
  const ISettings<LiveOpsBundleCatalogSettings>& liveOps_;
  const ISettings<UserCategorizationBundleCatalogSettings>& categories_;
  const BundleRequirementModel& requirements_;
  const BundleOfferManagerModel& offers_;
  IRandomProvider& random_;
};

// What running live events bring along. What they name while the section is closed is not heard.
class LiveOpsBundles : public ILiveOpsOfferableModel {
 public:
  LiveOpsBundles(const IFeatureUnlockModel& unlocks, BundleOfferManagerModel& offers)
      : unlocks_(unlocks), offers_(offers) {}

  std::string_view OfferType() const override { return "Bundle"; }
  void SubscribeOffers(const std::set<int>& offerIds) override;
  void UnsubscribeOffers(const std::set<int>& offerIds) override;  // they end at once

  // A reference to the live list: a later SubscribeOffers or UnsubscribeOffers changes it under
  // the reader, so copy it before a loop that may cause either.
  const std::vector<int>& Ids() const { return ids_; }  // in the order in which they came

 private:
  bool IsEnabled() const;

  const IFeatureUnlockModel& unlocks_;
  BundleOfferManagerModel& offers_;
  // Without duplicates; it starts empty with each new object.
  std::vector<int> ids_;
};
