/*
 * Answers questions about item families and about which items drop which, working everything out
 * from the catalog on each call and keeping nothing. Families come from the arithmetic of ids,
 * drops from the two source parts of a record. DropsOf gathers those drops, the category list
 * reduces them to families, and the searches for sources and reach build on that list.
 */
#include "catalog/board_item_info_manager.h"

#include <algorithm>
#include <cmath>

#include "base/log.h"
#include "catalog/board_item_settings_provider.h"

bool BoardItemInfoManager::IsItemIdValid(int itemId) const {
  return catalog_.Items().Contains(itemId);
}

bool BoardItemInfoManager::IsEventOrLiveOpsItem(int itemId) const {
  const ItemRecord item = catalog_.Find(itemId);
  if (!item) return false;
  // Here a dash event flag must be true to count, whereas GetCollectibleType goes by its presence.
  return item->liveOpsCollectible ||
         (item->collectible && item->collectible->dashEventCollectible.value_or(false));
}

ItemRecord BoardItemInfoManager::GetBoardItemSettings(int itemId) const {
  if (ItemRecord item = catalog_.Find(itemId)) return item;
  throw InvalidOperationError(fmt::format("Item id not found. Id {}", itemId));
}

ItemRecord BoardItemInfoManager::GetBaseItemFromSameCategory(int itemId) const {
  return GetBoardItemSettings(GetBaseItemIdFromSameCategory(itemId));
}

std::vector<int> BoardItemInfoManager::GetCategoryItemsIds(int itemId) const {
  std::vector<int> ids;
  // For 101003 this starts at 101000 and stops at the first id that the catalog lacks, so items
  // behind a gap are left out.
  for (int id = GetBaseItemIdFromSameCategory(itemId); IsItemIdValid(id); ++id) ids.push_back(id);
  return ids;
}

std::vector<ItemRecord> BoardItemInfoManager::GetCategoryItems(int itemId) const {
  std::vector<ItemRecord> items;
  for (const int id : GetCategoryItemsIds(itemId)) items.push_back(GetBoardItemSettings(id));
  return items;
}

std::vector<ItemRecord> BoardItemInfoManager::GetItemSources(int itemId) const {
  std::vector<ItemRecord> sources;
  // Unknown items and those behind a gap have no sources. A bare family number such as 101 finds
  // none either, as it is not among the ids 101000 and up.
  if (std::ranges::count(GetCategoryItemsIds(itemId), itemId) == 0) return sources;
  for (const auto& [id, record] : catalog_.Items()) {
    // Looks through the whole catalog and builds a list of families for each item, so it is no
    // call for every frame.
    if (Drops(id, GetItemCategory(itemId))) sources.push_back(record);
  }
  return sources;
}

std::set<int> BoardItemInfoManager::GetItemSourcesIds(int itemId) const {
  std::set<int> ids;
  for (const ItemRecord& source : GetItemSources(itemId)) ids.insert(source->id);
  return ids;
}

std::set<int> BoardItemInfoManager::GetItemSourceCategories(int itemId) const {
  std::set<int> categories;
  for (const ItemRecord& source : GetItemSources(itemId)) categories.insert(source->CategoryId());
  return categories;
}

std::vector<ItemRecord> BoardItemInfoManager::GetSourceDrops(int sourceId) const {
  std::vector<ItemRecord> drops;
  for (const DroppableItemSettings& drop : DropsOf(sourceId)) {
    // Throws if a drop is not in the catalog. An item dropped by both sources appears twice.
    drops.push_back(GetBoardItemSettings(drop.dropId));
  }
  return drops;
}

std::vector<int> BoardItemInfoManager::GetSourceDropCategories(int sourceId) const {
  std::vector<int> categories;
  for (const DroppableItemSettings& drop : DropsOf(sourceId)) {
    const int category = GetItemCategory(drop.dropId);
    // Keeps the order in which families first appear, which a set would lose.
    if (std::ranges::count(categories, category) == 0) categories.push_back(category);
  }
  return categories;
}

std::vector<int> BoardItemInfoManager::GetReachableFromSource(int sourceId) const {
  std::vector<int> ids;
  for (const int category : GetSourceDropCategories(sourceId)) {
    for (const int id : GetCategoryItemsIds(category)) ids.push_back(id);
  }
  return ids;
}

std::optional<float> BoardItemInfoManager::GetExpectedDropOutput(int sourceId,
                                                                 int itemCategory) const {
  std::optional<float> output;
  for (const DroppableItemSettings& drop : DropsOf(sourceId)) {
    if (GetItemCategory(drop.dropId) != itemCategory) continue;
    // Two items merge into one of the next level, so level n is worth 2^(n-1) of level 1: a rate
    // of 0.5 at level 3 adds 0.5 * 4 = 2. The result stays empty, not 0, when nothing of the
    // family drops.
    output = output.value_or(0) + std::ldexp(drop.dropRate, GetItemLevel(drop.dropId) - 1);
  }
  return output;
}

bool BoardItemInfoManager::IsReachableFromSource(int itemCategory, int sourceId) const {
  return std::ranges::any_of(GetSourceDropCategories(sourceId), [&](int dropped) {
    // The second step looks at every level of the dropped family, since merging can lead there. It
    // does not call itself, so generators that drop each other cause no endless loop.
    return dropped == itemCategory || IsReachableFromSourceFamily(itemCategory, dropped);
  });
}

bool BoardItemInfoManager::IsReachableFromSourceFamily(int itemCategory, int sourceCategory) const {
  return std::ranges::any_of(GetCategoryItemsIds(sourceCategory),
                             [&](int sourceId) { return Drops(sourceId, itemCategory); });
}

std::vector<DroppableItemSettings> BoardItemInfoManager::DropsOf(int sourceId) const {
  std::vector<DroppableItemSettings> drops;
  const ItemRecord item = catalog_.Find(sourceId);
  if (!item) return drops;
  // Manual drops come before automatic ones, an order that the lists built on this keep. An
  // unknown item gives an empty list instead of throwing.
  for (const auto* source : {&item->manualSource, &item->autoSource}) {
    if (!*source) continue;
    drops.insert(drops.end(), (*source)->droppableItems.begin(), (*source)->droppableItems.end());
  }
  return drops;
}

bool BoardItemInfoManager::Drops(int sourceId, int itemCategory) const {
  return std::ranges::count(GetSourceDropCategories(sourceId), itemCategory) > 0;
}
