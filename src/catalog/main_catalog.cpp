/*
 * Keeps the merged catalog up to date with its two settings. The constructor and each update go
 * through the same path: merge, check, and only then replace. Listeners hear of an update only
 * when a new catalog was accepted.
 */
#include "catalog/main_catalog.h"

#include <optional>
#include <string>
#include <utility>

#include "base/json.h"
#include "config/settings_bindings.h"
#include "toolkit/remote_settings_utils.h"

BoardItemsCatalogSettingsProvider::BoardItemsCatalogSettingsProvider(
    const Settings& items, const Settings& overrides, const RemoteSettingsUtils& builtIn)
    : items_(items), overrides_(overrides) {
  for (const Settings* settings : {&items, &overrides}) {
    // The callback holds `this`, and both settings are kept as references, so they must outlive
    // the provider.
    subscriptions_ += settings->OnUpdate.Subscribe([this] {
      if (TryRebuild()) OnUpdate.Raise();
    });
  }
  if (TryRebuild()) return;
  const std::string name(AssetOf(RemoteBoardItemSettings::kKey));
  const std::string text = builtIn.LoadRemoteSettings(name).value_or("{}");
  // The built-in items are taken without the overrides. If they fail the check too, there is no
  // catalog to start with, so the constructor throws.
  if (!TryTake(MakeCatalog(FromJson<BoardItemsCatalogSettings>(text)))) {
    throw FormatError(name + " holds no catalog to play with");
  }
}

bool BoardItemsCatalogSettingsProvider::TryRebuild() {
  return TryTake(MakeCatalog(*items_.Value(), *overrides_.Value()));
}

bool BoardItemsCatalogSettingsProvider::TryTake(const ItemCatalog& catalog) {
  std::optional<ItemCatalog> checked = CheckCatalog(catalog);
  if (!checked) return false;
  // Replaces the pointer, not the catalog behind it: whoever still holds the former Value() keeps
  // a whole, unchanged catalog.
  catalog_ = std::make_shared<const ItemCatalog>(std::move(*checked));
  return true;
}
