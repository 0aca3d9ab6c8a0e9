/*
 * Ties each quest-driven feature switch to the flag that stores its state and, where there is one,
 * to the settings key of its condition. The catalog walks the table to bind and read those keys;
 * the model walks it to build its switches. A new FeatureSwitch needs a row here, since the model
 * finds a feature's switch only among those it built from these rows.
 */
#pragma once

#include <optional>

#include "config/settings_key.h"
#include "economy/unlocks/feature_unlock_data.h"
#include "economy/unlocks/feature_unlocks.h"

struct FeatureSwitchRow {
  // Unique within the table, because the catalog and the model both key their maps by it.
  FeatureSwitch feature;
  // A pointer to member, so that the constant table names no particular save: the model applies it
  // to its own data with `data.*row.flag`.
  bool FeatureUnlockData::*flag;
  std::optional<SettingsKey> condition = {};  // none: the feature brings it
};

// In the order in which they are judged.
inline constexpr FeatureSwitchRow kFeatureSwitches[] = {
    {FeatureSwitch::EnergyBuy, &FeatureUnlockData::energyBuyEnabled,
     SettingsKey("energyBuyUnlockSettings")},
    {FeatureSwitch::Sale, &FeatureUnlockData::saleEnabled, SettingsKey("saleUnlockSettings")},
    {FeatureSwitch::InventoryTutorial, &FeatureUnlockData::inventoryEnabled,
     SettingsKey("inventoryTutorialUnlockSettings")},
    {FeatureSwitch::InventoryForceUnlock, &FeatureUnlockData::inventoryForceUnlockEnabled,
     SettingsKey("inventoryForceUnlockSettings")},
    {FeatureSwitch::BubbleItem, &FeatureUnlockData::bubbleItemEnabled,
     SettingsKey("bubbleItemUnlockSettings")},
    {FeatureSwitch::CobwebUnlock, &FeatureUnlockData::cobwebUnlockEnabled,
     SettingsKey("cobwebFeatureUnlockSettings")},
    {FeatureSwitch::RestorationCustomization, &FeatureUnlockData::restorationCustomizationEnabled,
     SettingsKey("restorationCustomizationUnlockSettings")},
    {FeatureSwitch::SoftCurrencyDrop, &FeatureUnlockData::softCurrencyDropEnabled,
     SettingsKey("softCurrencyDropUnlockSettings")},
    {FeatureSwitch::DailyRewards, &FeatureUnlockData::isDailyRewardsEnabled,
     SettingsKey("dailyRewardsUnlockSettings")},
    {FeatureSwitch::PriceReduce, &FeatureUnlockData::isPriceReduceEnabled,
     SettingsKey("priceReduceUnlockSettings")},
    {FeatureSwitch::ConvenientOrders, &FeatureUnlockData::isConvenientOrdersEnabled,
     SettingsKey("convenientOrderUnlockSettings")},
    {FeatureSwitch::ZidezadePassEvent, &FeatureUnlockData::isZidezadePassEventEnabled},
    {FeatureSwitch::DashEvent, &FeatureUnlockData::isDashEventEnabled},
    {FeatureSwitch::FindingsEvent, &FeatureUnlockData::isFindingsEventEnabled},
};
