/*
 * Turns lists of item settings into a catalog by id and makes it fit to play with. MakeCatalog
 * merges the items with their overrides, and CheckCatalog then copies each record, lets DropCheck
 * repair the copy and builds a new catalog from the results. The catalog passed in is not changed,
 * so whoever shares its records sees no difference. A drop that leads nowhere is removed and
 * logged, but a generator left without drops costs the whole catalog.
 */
#include "catalog/item_catalog.h"

#include <algorithm>
#include <memory>
#include <set>
#include <utility>

#include "base/error.h"
#include "base/log.h"

void BoardItemsCatalogSettings::OnDeserialized() const {
  std::set<int> ids;
  for (const BoardItemSettings& item : items) {
    if (!ids.insert(item.id).second) {
      throw FormatError(fmt::format("item {} stands twice in the catalog", item.id));
    }
  }
}

ItemCatalog MakeCatalog(const BoardItemsCatalogSettings& settings,
                        const BoardItemsCatalogSettings& overrides) {
  ItemCatalog catalog;
  for (const BoardItemSettings& item : settings.items) {
    catalog.Add(item.id, std::make_shared<const BoardItemSettings>(item));
  }
  for (const BoardItemSettings& item : overrides.items) {
    // An override replaces the whole record: fields it leaves out get their defaults, not the
    // values of the former record.
    if (ItemRecord* record = catalog.Find(item.id)) {
      *record = std::make_shared<const BoardItemSettings>(item);
    } else {
      LogError("No BoardItemSettings to override with itemId {}.", item.id);
    }
  }
  return catalog;
}

namespace {

// Takes out of one record what the catalog cannot keep of its promises.
class DropCheck {
 public:
  DropCheck(const ItemCatalog& catalog, BoardItemSettings& item) : catalog_(catalog), item_(item) {}

  // False: it is a generator that has nothing left to drop.
  bool Run() {
    // Unknown forced drops and excess amounts are cut, but they never make Run fail. The same
    // holds for obstacle stages, which may end up without drops.
    if (item_.chest) CheckForcedDrops(item_.chest->forcedDrops);
    if (item_.obstacle) {
      for (ObstacleItemStageSettings& stage : item_.obstacle->stages) {
        RemoveUnknown(stage.droppableItems);
      }
    }
    return CheckSource(item_.manualSource) && CheckSource(item_.autoSource);
  }

 private:
  bool IsUnknown(int dropId) const {
    if (catalog_.Contains(dropId)) return false;
    LogError("Item {} drops {}, which is not in its catalog.", item_.id, dropId);
    return true;
  }

  void RemoveUnknown(std::vector<DroppableItemSettings>& drops) const {
    std::erase_if(drops, [&](const DroppableItemSettings& drop) { return IsUnknown(drop.dropId); });
  }

  bool CheckSource(std::optional<SourceItemSettings>& source) const {
    // An item without this kind of source passes, so ordinary items are not taken for empty
    // generators.
    if (!source) return true;
    RemoveUnknown(source->droppableItems);
    // This drop is optional: losing it does not refuse the generator, and having it does not make
    // up for an empty droppableItems.
    if (source->droppedItemOnDestroy && IsUnknown(*source->droppedItemOnDestroy)) {
      source->droppedItemOnDestroy.reset();
    }
    return !source->droppableItems.empty();
  }

  void CheckForcedDrops(std::vector<ForcedDropsSettings>& drops) const {
    // Unknown items go first, so that they do not use up taps in the count below.
    std::erase_if(drops, [&](const ForcedDropsSettings& drop) { return IsUnknown(drop.itemId); });
    // Rigged drops share the taps of one recharge. With 10 taps, amounts of 6, 5 and 2 become 6, 4
    // and 0, and the last two are logged. Without a manual source there are no taps, so all
    // amounts become 0.
    int tapsLeft = item_.manualSource ? std::max(item_.manualSource->dropsPerRecharge, 0) : 0;
    for (ForcedDropsSettings& drop : drops) {
      if (drop.amount > tapsLeft) {
        LogError("More rigged drops than chest charges. Chest ID {}", item_.id);
      }
      // A negative amount becomes 0. tapsLeft never falls below 0, which std::clamp needs for its
      // upper bound.
      drop.amount = std::clamp(drop.amount, 0, tapsLeft);
      tapsLeft -= drop.amount;
    }
  }

  const ItemCatalog& catalog_;
  BoardItemSettings& item_;
};

}  // namespace

std::optional<ItemCatalog> CheckCatalog(const ItemCatalog& catalog) {
  if (catalog.empty()) {
    LogError("A catalog without items is refused.");
    return {};
  }
  ItemCatalog checked;
  for (const auto& [id, record] : catalog) {
    // The records are const and shared, so the repairs are made on a copy.
    BoardItemSettings item = *record;
    // Drops are looked up in the full catalog, not in `checked`, which still lacks the later ids:
    // item 1 may well drop item 7.
    if (!DropCheck(catalog, item).Run()) {
      LogError("Generator {} has nothing to drop: its catalog is refused.", id);
      return {};
    }
    checked.Add(id, std::make_shared<const BoardItemSettings>(std::move(item)));
  }
  return checked;
}
