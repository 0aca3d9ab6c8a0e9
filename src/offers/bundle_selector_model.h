#pragma once

#include <functional>

#include "config/settings.h"
#include "economy/shop/shop_section.h"
#include "offers/offer_data.h"

class BundleInfoManager;
class BundleOfferManagerModel;
class BundleRequirementModel;
class BundleTriggerMomentManagerModel;
class IFeatureUnlockModel;

// A bundle that may be offered now, and why.
struct BundleChoice {
  int bundleId = {};
  BundleRequirements requirements = {};
  std::optional<OrderedMap<int, int>> items = {};
};

// How one type of offers comes about.
struct OfferTypeRow {
  BundleType type = {};
  ShopSection section = {};  // nothing is offered until it is open to the player
  std::function<std::optional<BundleChoice>()> choose;
  std::function<bool(int bundleId)> isInSettings;
};

// Chooses what is offered next, of one type.
class BundleSelectorModel {
 public:
  struct Tools {
    Tools(const BundleInfoManager& bundles, const ISettings<BundleTypePrioritySettings>& priorities,
          const IFeatureUnlockModel& unlocks, BundleTriggerMomentManagerModel& moments,
          BundleOfferManagerModel& offers, BundleRequirementModel& requirements,
          BundleSelectorData& data)
        : bundles(bundles),
          priorities(priorities),
          unlocks(unlocks),
          moments(moments),
          offers(offers),
          requirements(requirements),
          data(data) {}

    const BundleInfoManager& bundles;
    const ISettings<BundleTypePrioritySettings>& priorities;
    const IFeatureUnlockModel& unlocks;
    BundleTriggerMomentManagerModel& moments;
    BundleOfferManagerModel& offers;
    BundleRequirementModel& requirements;
    BundleSelectorData& data;  // of the save
  };

  BundleSelectorModel(OfferTypeRow row, const Tools& tools);

  void Initialize();

  BundleType Type() const { return row_.type; }
  bool IsEnabled() const;
  int Priority() const;  // the lowest is asked first; -1: the settings do not list it

  bool TryRegisterBundle();  // false: there is nothing to offer now
  // For developers: without a look at limits and requirements.
  void TryForceRegisterBundle(int bundleId);

 private:
  void WaitForMoments();
  std::optional<BundleChoice> Choose() const;
  void Register(BundleChoice choice);

  const OfferTypeRow row_;
  const Tools tools_;
  const std::shared_ptr<const CyclicalBundleGeneralSettings> settings_;  // as the map began
  Subscription unlocks_;
};
