#pragma once

#include <string>

#include "catalog/board_item_settings_provider.h"
#include "config/testing/fixed_settings.h"
#include "toolkit/resources_database.h"

// One of the game's own files of settings: "Remote/bubble-settings", "Catalogs/attic".
template <class Record>
Record BuiltInSettings(const std::string& name) {
  const Resources assets({"assets", "build/assets"});
  return LoadRecord<Record>(assets, "Settings/" + name + ".json").value();
}

// The game's real items.
struct TestCatalog {
  static const BoardItemsCatalogSettings& MainBoard() {
    static const auto kItems =
        BuiltInSettings<BoardItemsCatalogSettings>("Remote/board-item-settings");
    return kItems;
  }
  static BoardItemsCatalogSettings Attic() {
    return BuiltInSettings<BoardItemsCatalogSettings>("Catalogs/attic");
  }
  static BoardItemsCatalogSettings KiteDay() {
    return BuiltInSettings<BoardItemsCatalogSettings>("Catalogs/kite-day");
  }

  FixedSettings<ItemCatalog> settings{MakeCatalog(MainBoard())};
  BoardItemSettingsProvider provider{settings};
};
