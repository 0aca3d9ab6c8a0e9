#pragma once

#include <optional>
#include <vector>

#include "base/ordered_map.h"
#include "catalog/board_item_settings.h"

// The items of one board, as they are written in settings.
struct BoardItemsCatalogSettings {
  std::vector<BoardItemSettings> items = {};

  void OnDeserialized() const;  // refuses an id that stands there twice

  bool operator==(const BoardItemsCatalogSettings&) const = default;
  static constexpr auto fields = Fields(Field{"items", &BoardItemsCatalogSettings::items});
};

// The same by id, in that order.
using ItemCatalog = OrderedMap<int, ItemRecord>;

// An override takes the place of the record with its id; one without such a record is logged.
ItemCatalog MakeCatalog(const BoardItemsCatalogSettings& settings,
                        const BoardItemsCatalogSettings& overrides = {});

// The catalog without the drops that could never be made, which are logged. None when nobody could
// play with it: it is empty, or a generator has nothing left to drop.
std::optional<ItemCatalog> CheckCatalog(const ItemCatalog& catalog);
