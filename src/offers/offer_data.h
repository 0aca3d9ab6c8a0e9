#pragma once

#include <vector>

#include "base/date_time.h"
#include "offers/bundle_info.h"
#include "offers/offer_settings.h"
#include "persistence/saved.h"

// One offer, from the moment when it is shown until it is bought, let go or over.
struct BundleOfferIAPData {
  BundleInfo bundleInfo = {};
  DateTime finishTime = {};  // UTC; zero: it has no time
  bool hasPendingIAPPurchase = {};
  DateTime startTime = {};  // tells it from an earlier one of the same bundle

  bool operator==(const BundleOfferIAPData&) const = default;
  static constexpr auto fields =
      Fields(Field{"bundleInfo", &BundleOfferIAPData::bundleInfo},
             Field{"finishTime", &BundleOfferIAPData::finishTime},
             Field{"hasPendingIAPPurchase", &BundleOfferIAPData::hasPendingIAPPurchase},
             Field{"startTime", &BundleOfferIAPData::startTime});
};
using SavedOffers = std::vector<Saved<BundleOfferIAPData>>;

struct BundleIapManagerData {
  static constexpr bool mayBeLost = true;

  OrderedMap<BundleType, SavedOffers> activeBundles = {};
  std::vector<BundleInfo> registeredBundles = {};  // wait to be shown, first in, first out

  static constexpr auto fields =
      Fields(Field{"activeBundles", &BundleIapManagerData::activeBundles},
             Field{"registeredBundles", &BundleIapManagerData::registeredBundles});
};

struct BundleSelectorData {
  static constexpr bool mayBeLost = true;

  OrderedMap<BundleType, bool> viewedFirstOffer = {};

  bool operator==(const BundleSelectorData&) const = default;
  static constexpr auto fields =
      Fields(Field{"viewedFirstOffer", &BundleSelectorData::viewedFirstOffer});
};

struct BundleRequirementData {
  static constexpr bool mayBeLost = true;

  // UTC; when a bundle was last chosen of which there may be one in a while.
  OrderedMap<BundleType, DateTime> lastElapsedTime = {};

  bool operator==(const BundleRequirementData&) const = default;
  static constexpr auto fields =
      Fields(Field{"lastElapsedTime", &BundleRequirementData::lastElapsedTime});
};

struct BundleTriggerMomentData {
  DateTime startTriggerTime = {};  // UTC; when its pause has begun

  bool operator==(const BundleTriggerMomentData&) const = default;
  static constexpr auto fields =
      Fields(Field{"startTriggerTime", &BundleTriggerMomentData::startTriggerTime});
};

struct BundleTriggerMomentManagerData {
  static constexpr bool mayBeLost = true;

  OrderedMap<BundleTriggerMoment, BundleTriggerMomentData> triggers = {};

  bool operator==(const BundleTriggerMomentManagerData&) const = default;
  static constexpr auto fields =
      Fields(Field{"triggers", &BundleTriggerMomentManagerData::triggers});
};
