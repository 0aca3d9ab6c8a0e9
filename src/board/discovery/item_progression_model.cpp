/*
 * Builds the page shown for an item: its family, what it and the next level drop, and which
 * generators give it. Open looks the item up, gathers these lists from the catalog and the
 * discovery tracker, and raises them as one event. The lists are worked out afresh at each
 * opening; between calls only the first item browsed and the enabled flag are kept.
 */
#include "board/discovery/item_progression_model.h"

#include <fmt/core.h>

#include <algorithm>
#include <set>

#include "board/discovery/item_discovery_tracker.h"
#include "catalog/board_item_settings_provider.h"

namespace {
// A drop of the family's first item counts for its other members too, so such a generator also
// appears on the page of a higher level.
bool IsShownToDrop(const std::optional<SourceItemSettings>& source, int id, int firstOfFamily) {
  if (!source || source->hideOnInfoPopup) return false;
  return std::ranges::any_of(source->droppableItems, [&](const DroppableItemSettings& drop) {
    return drop.dropId == id || drop.dropId == firstOfFamily;
  });
}

int FirstOfFamily(const BoardItemSettings& item, const ItemCatalog& catalog) {
  if (item.displayAloneInProgression) return item.id;
  for (const auto& [id, member] : catalog) {
    if (member->CategoryId() == item.CategoryId()) return id;
  }
  return item.id;
}
}  // namespace

bool ItemProgressionModel::HasPage(int itemId) const { return catalog_.Items().Contains(itemId); }

void ItemProgressionModel::Open(int itemId) {
  if (!isOpenEnabled_) return;
  // Throws for an unknown id before anything is remembered, so a failed opening leaves the
  // browsing as it was.
  const BoardItemSettings& item = SettingsOf(itemId);
  if (!firstItemId_) firstItemId_ = itemId;
  // The next level is taken to be the next id; where the catalog has none, the page gets an empty
  // list.
  const ItemRecord next = catalog_.Find(itemId + 1);
  OnOpened.Raise({.selectedItemId = itemId,
                  .itemProgression = FamilyOf(item),
                  .dropItems = DropsOf(item),
                  .nextLevelDropItems = next ? DropsOf(*next) : ProgressionItems(),
                  .generatedBy = GeneratorsOf(item),
                  .categoryNameTag = fmt::format("Main/item_category_{}", item.CategoryId())});
}

const BoardItemSettings& ItemProgressionModel::SettingsOf(int itemId) const {
  if (const ItemRecord* item = catalog_.Items().Find(itemId)) return **item;
  throw InvalidOperationError(fmt::format("Item id not found. Id {}", itemId));
}

ProgressionItems ItemProgressionModel::FamilyOf(const BoardItemSettings& item) const {
  if (item.displayAloneInProgression) return {{item.id, true}};
  ProgressionItems family;
  for (const auto& [id, member] : catalog_.Items()) {
    if (member->CategoryId() != item.CategoryId() || member->displayAloneInProgression) continue;
    const bool isKnown =
        id == item.id || id == firstItemId_ || discovery_.HasItemBeenDiscovered(id);
    family.push_back({id, isKnown});
  }
  return family;
}

// What it drops, and what the known levels below it do.
ProgressionItems ItemProgressionModel::DropsOf(const BoardItemSettings& item) const {
  std::set<int> dropIds;
  for (const auto& [id, member] : catalog_.Items()) {
    if (member->CategoryId() != item.CategoryId()) continue;
    if (id != item.id && !discovery_.HasItemBeenDiscovered(id)) continue;
    // Relies on the catalog giving a family in ascending ids, as the first known member above the
    // item ends the walk. With level two open, a known level one and level two add their drops,
    // and level three adds none.
    if (id > item.id) break;
    // The manual source wins when an item has both.
    const auto& source = member->manualSource ? member->manualSource : member->autoSource;
    if (!source) continue;
    for (const DroppableItemSettings& drop : source->droppableItems) dropIds.insert(drop.dropId);
  }

  ProgressionItems drops;
  for (const int id : dropIds) {
    drops.push_back({SettingsOf(id).id, discovery_.HasItemBeenDiscovered(id)});
  }
  return drops;
}

ProgressionItems ItemProgressionModel::GeneratorsOf(const BoardItemSettings& item) const {
  const int first = FirstOfFamily(item, catalog_.Items());
  ProgressionItems generators;
  std::set<int> families;
  for (const auto& [id, each] : catalog_.Items()) {
    const bool dropsIt = IsShownToDrop(each->manualSource, item.id, first) ||
                         IsShownToDrop(each->autoSource, item.id, first);
    // A family is entered only when a member is found to drop the item, so the first such member
    // stands for it.
    if (dropsIt && families.insert(each->CategoryId()).second) generators.push_back({id, true});
  }
  return generators;
}
