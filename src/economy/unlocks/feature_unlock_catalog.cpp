/*
 * Gathers unlock conditions from three sources into one catalog: a remote setting per feature, the
 * shop layout and the super charge states. Bind() registers the feature keys, the constructor
 * passes changes in the sources on as OnUpdate, and Value() builds the catalog anew at each call.
 */
#include "economy/unlocks/feature_unlock_catalog.h"

#include "config/remote_settings.h"
#include "config/settings_bindings.h"
#include "economy/shop/shop_layout_settings.h"
#include "economy/super_charge/super_charge_settings.h"
#include "economy/unlocks/feature_switches.h"

void RemoteFeatureUnlockCatalogSettings::Bind(SettingsBindings& bindings) {
  for (const FeatureSwitchRow& row : kFeatureSwitches) {
    if (row.condition) bindings.Bind<FeatureUnlockSettings>(*row.condition);
  }
}

RemoteFeatureUnlockCatalogSettings::RemoteFeatureUnlockCatalogSettings(
    const RemoteSettings& settings, const ISettings<ShopLayoutCatalogSettings>& shop,
    const ISettings<SuperChargeSettings>& superCharge)
    : settings_(settings), shop_(shop), superCharge_(superCharge) {
  const auto tell = [this] { OnUpdate.Raise(); };
  for (const FeatureSwitchRow& row : kFeatureSwitches) {
    // ConvenientOrders gets no listener here; its condition is still read whenever Value() is
    // called.
    if (!row.condition || row.feature == FeatureSwitch::ConvenientOrders) continue;
    subscriptions_ +=
        settings.Get<FeatureUnlockSettings>(*row.condition).OnValueChange.Subscribe(tell);
  }
  subscriptions_ += shop.OnUpdate.Subscribe(tell);
  subscriptions_ += superCharge.OnUpdate.Subscribe(tell);
}

std::shared_ptr<const FeatureUnlockCatalogSettings> RemoteFeatureUnlockCatalogSettings::Value()
    const {
  auto catalog = std::make_shared<FeatureUnlockCatalogSettings>();
  for (const FeatureSwitchRow& row : kFeatureSwitches) {
    if (!row.condition) continue;
    const auto condition = settings_.Get<FeatureUnlockSettings>(*row.condition).Value();
    // A condition without a value leaves the feature out of the catalog, and the model then builds
    // its switch with no condition.
    if (condition) catalog->features.Add(row.feature, *condition);
  }
  // Kept in a local so that the list lives as long as the loop over it; the same goes for the
  // super charge settings below.
  const auto shop = shop_.Value();
  for (const ShopLayoutSettings& entry : shop->shopLayoutSettings) {
    catalog->shopSections.Add(entry.section, entry.featureUnlockSettings);
  }
  const auto superCharge = superCharge_.Value();
  for (const SuperChargeStateSettings& level : superCharge->statesSettings) {
    catalog->superChargeLevels.Add(level.levelId, level.featureUnlockSettings);
  }
  return catalog;
}
