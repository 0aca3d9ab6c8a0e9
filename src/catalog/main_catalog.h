#pragma once

#include <memory>

#include "catalog/item_catalog.h"
#include "config/remote_facade.h"

class RemoteSettingsUtils;

using RemoteBoardItemSettings = RemoteFacade<BoardItemsCatalogSettings, "boardItemSettings">;
using RemoteBoardItemOverrideSettings =
    RemoteFacade<BoardItemsCatalogSettings, "boardItemOverrideSettings">;

// The items of the main board: a catalog and its overrides, merged and checked. When new settings
// make one that nobody could play with, the last good one stays; at first that is the built-in one.
class BoardItemsCatalogSettingsProvider final : public ISettings<ItemCatalog> {
 public:
  using Settings = ISettings<BoardItemsCatalogSettings>;
  BoardItemsCatalogSettingsProvider(const Settings& items, const Settings& overrides,
                                    const RemoteSettingsUtils& builtIn);

  std::shared_ptr<const ItemCatalog> Value() const override { return catalog_; }

 private:
  bool TryTake(const ItemCatalog& catalog);
  bool TryRebuild();

  const Settings& items_;
  const Settings& overrides_;
  std::shared_ptr<const ItemCatalog> catalog_;
  Subscriptions subscriptions_;
};
