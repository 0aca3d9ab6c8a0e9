/*
 * Holds the unlock state of one map as plain flags plus three maps keyed by section, template or
 * level. FeatureUnlockModel keeps a reference to it and writes true into a flag when its condition
 * holds, so a flag that is already on here is not judged again. Fresh data should come from New(),
 * since default construction leaves riggedDropsEnabled off.
 */
#pragma once

#include "base/fields.h"
#include "base/ordered_map.h"
#include "economy/shop/shop_section.h"

// What has opened on one map.
struct FeatureUnlockData {
  // Belongs to the InventoryTutorial switch, in spite of the shorter name.
  bool inventoryEnabled = {};
  bool sourceRefreshEnabled = {};  // only carried along
  bool energyBuyEnabled = {};
  bool saleEnabled = {};
  bool inventoryForceUnlockEnabled = {};
  bool bubbleItemEnabled = {};
  bool cobwebUnlockEnabled = {};
  bool riggedDropsEnabled = {};   // no switch: on from the beginning
  bool dynamicOfferEnabled = {};  // only carried along
  bool restorationCustomizationEnabled = {};
  bool postFTUEBalanceEnabled = {};  // only carried along
  bool softCurrencyDropEnabled = {};
  // The switch table has no settings key for this flag and the next two; their conditions arrive
  // through UpdateEventSettings().
  bool isZidezadePassEventEnabled = {};
  bool isDashEventEnabled = {};
  bool isFindingsEventEnabled = {};
  // The model's constructor asks for an entry for each section in the catalog and removes none
  // that the catalog no longer has.
  OrderedMap<ShopSection, bool> shopSectionEnabled = {};
  // Can also lose entries: ClearAbsentLiveOpsTemplates() removes templates that are gone, so the
  // model looks the flag up each time.
  OrderedMap<int, bool> liveOpsEvents = {};  // by id of the template
  bool isDailyRewardsEnabled = {};
  bool isPriceReduceEnabled = {};
  bool isConvenientOrdersEnabled = {};
  OrderedMap<int, bool> superChargeLevelEnabled = {};  // by id of the level

  static FeatureUnlockData New() { return {.riggedDropsEnabled = true}; }

  bool operator==(const FeatureUnlockData&) const = default;
  // Lists the members in their order of declaration; a new member has to be added here too, or
  // code that walks the fields will miss it.
  static constexpr auto fields = Fields(
      Field{"inventoryEnabled", &FeatureUnlockData::inventoryEnabled},
      Field{"sourceRefreshEnabled", &FeatureUnlockData::sourceRefreshEnabled},
      Field{"energyBuyEnabled", &FeatureUnlockData::energyBuyEnabled},
      Field{"saleEnabled", &FeatureUnlockData::saleEnabled},
      Field{"inventoryForceUnlockEnabled", &FeatureUnlockData::inventoryForceUnlockEnabled},
      Field{"bubbleItemEnabled", &FeatureUnlockData::bubbleItemEnabled},
      Field{"cobwebUnlockEnabled", &FeatureUnlockData::cobwebUnlockEnabled},
      Field{"riggedDropsEnabled", &FeatureUnlockData::riggedDropsEnabled},
      Field{"dynamicOfferEnabled", &FeatureUnlockData::dynamicOfferEnabled},
      Field{"restorationCustomizationEnabled", &FeatureUnlockData::restorationCustomizationEnabled},
      Field{"postFTUEBalanceEnabled", &FeatureUnlockData::postFTUEBalanceEnabled},
      Field{"softCurrencyDropEnabled", &FeatureUnlockData::softCurrencyDropEnabled},
      Field{"isZidezadePassEventEnabled", &FeatureUnlockData::isZidezadePassEventEnabled},
      Field{"isDashEventEnabled", &FeatureUnlockData::isDashEventEnabled},
      Field{"isFindingsEventEnabled", &FeatureUnlockData::isFindingsEventEnabled},
      Field{"shopSectionEnabled", &FeatureUnlockData::shopSectionEnabled},
      Field{"liveOpsEvents", &FeatureUnlockData::liveOpsEvents},
      Field{"isDailyRewardsEnabled", &FeatureUnlockData::isDailyRewardsEnabled},
      Field{"isPriceReduceEnabled", &FeatureUnlockData::isPriceReduceEnabled},
      Field{"isConvenientOrdersEnabled", &FeatureUnlockData::isConvenientOrdersEnabled},
      Field{"superChargeLevelEnabled", &FeatureUnlockData::superChargeLevelEnabled});
};
