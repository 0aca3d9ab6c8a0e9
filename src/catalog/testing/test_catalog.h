#pragma once

#include <string>

#include "catalog/board_item_settings_provider.h"
#include "config/testing/fixed_settings.h"
#include "toolkit/resources_database.h"

// One of the game's own files of settings: "Remote/bubble-settings", "Catalogs/attic". Where tests
// count on the content, they have a copy of it beside this file, and the game's may grow.
template <class Record>
Record BuiltInSettings(const std::string& name) {
  const Resources assets({"src/catalog/testing", "assets", "build/assets"});
  return LoadRecord<Record>(assets, "Settings/" + name + ".json").value();
}

// Items like those of the game.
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
