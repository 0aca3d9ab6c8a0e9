/*
 * Brings the unlock conditions of features, shop sections and super charge levels together as one
 * settings object, so that the model has a single source to read and listen to. The sources are
 * held by reference and have to outlive it.
 */
#pragma once

#include "config/settings.h"
#include "economy/unlocks/feature_unlocks.h"

class RemoteSettings;
class SettingsBindings;
struct ShopLayoutCatalogSettings;
struct SuperChargeSettings;

// The conditions of all switches, gathered from the settings that they belong to.
struct FeatureUnlockCatalogSettings {
  using Condition = std::optional<FeatureUnlockSettings>;

  // Lacks the features that bring their own conditions and those whose setting has no value.
  OrderedMap<FeatureSwitch, Condition> features = {};
  OrderedMap<ShopSection, Condition> shopSections = {};
  OrderedMap<int, Condition> superChargeLevels = {};  // by id of the level
};

class RemoteFeatureUnlockCatalogSettings final : public ISettings<FeatureUnlockCatalogSettings> {
 public:
  static void Bind(SettingsBindings& bindings);  // before anybody reads settings

  RemoteFeatureUnlockCatalogSettings(const RemoteSettings& settings,
                                     const ISettings<ShopLayoutCatalogSettings>& shop,
                                     const ISettings<SuperChargeSettings>& superCharge);

  std::shared_ptr<const FeatureUnlockCatalogSettings> Value() const override;

 private:
  const RemoteSettings& settings_;
  const ISettings<ShopLayoutCatalogSettings>& shop_;
  const ISettings<SuperChargeSettings>& superCharge_;
  Subscriptions subscriptions_;
};
