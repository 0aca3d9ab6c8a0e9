#include "economy/unlocks/feature_unlock_catalog.h"

#include <iterator>

#include "config/remote_settings.h"
#include "config/settings_bindings.h"
#include "economy/shop/shop_layout_settings.h"
#include "economy/super_charge/super_charge_settings.h"
#include "economy/unlocks/feature_switches.h"

namespace {

// A key is bound while compiling, so the table is walked that way too.
template <size_t row = 0>
void BindConditions(SettingsBindings& bindings) {
  if constexpr (row < std::size(kFeatureSwitches)) {
    constexpr auto key = kFeatureSwitches[row].condition;
    if constexpr (key.has_value()) bindings.Bind<FeatureUnlockSettings, *key>();
    BindConditions<row + 1>(bindings);
  }
}

}  // namespace

void RemoteFeatureUnlockCatalogSettings::Bind(SettingsBindings& bindings) {
  BindConditions(bindings);
}

RemoteFeatureUnlockCatalogSettings::RemoteFeatureUnlockCatalogSettings(
    const RemoteSettings& settings, const ISettings<ShopLayoutCatalogSettings>& shop,
    const ISettings<SuperChargeSettings>& superCharge)
    : settings_(settings), shop_(shop), superCharge_(superCharge) {
  const auto tell = [this] { OnUpdate.Raise(); };
  for (const FeatureSwitchRow& row : kFeatureSwitches) {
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
    if (condition) catalog->features.Add(row.feature, *condition);
  }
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
