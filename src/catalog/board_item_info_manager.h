#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "catalog/board_item_settings.h"

class IBoardItemSettingsProvider;

// What follows from the active catalog alone: families, and who drops what.
class BoardItemInfoManager {
 public:
  explicit BoardItemInfoManager(const IBoardItemSettingsProvider& catalog) : catalog_(catalog) {}

  bool IsItemIdValid(int itemId) const;
  bool IsEventOrLiveOpsItem(int itemId) const;

  // These throw for an item that the catalog lacks.
  ItemRecord GetBoardItemSettings(int itemId) const;
  int GetItemLevel(int itemId) const { return GetBoardItemSettings(itemId)->level; }
  std::string GetNameTag(int itemId) const { return GetBoardItemSettings(itemId)->nameTag; }
  bool IsItemAtMaxLevel(int itemId) const { return !GetBoardItemSettings(itemId)->mergeable; }
  ItemRecord GetBaseItemFromSameCategory(int itemId) const;

  // The family of an item, from its first level up to the first gap. A family's number will do.
  static int GetBaseItemIdFromSameCategory(int itemId) { return GetItemCategory(itemId) * 1000; }
  std::vector<int> GetCategoryItemsIds(int itemId) const;
  std::vector<ItemRecord> GetCategoryItems(int itemId) const;

  // The generators that drop any level of the item's family; empty when there are none.
  std::vector<ItemRecord> GetItemSources(int itemId) const;
  std::set<int> GetItemSourcesIds(int itemId) const;
  std::set<int> GetItemSourceCategories(int itemId) const;

  // What a generator drops; empty for what is none.
  std::vector<ItemRecord> GetSourceDrops(int sourceId) const;
  std::vector<int> GetSourceDropCategories(int sourceId) const;
  std::vector<int> GetReachableFromSource(int sourceId) const;  // every level of these families
  // In items of level 1, for each drop.
  std::optional<float> GetExpectedDropOutput(int sourceId, int itemCategory) const;

  // Reach is two steps deep: a generator's drops, and those of the generators among them.
  bool IsReachableFromSource(int itemCategory, int sourceId) const;
  bool IsReachableFromSourceFamily(int itemCategory, int sourceCategory) const;

 private:
  std::vector<DroppableItemSettings> DropsOf(int sourceId) const;
  bool Drops(int sourceId, int itemCategory) const;

  const IBoardItemSettingsProvider& catalog_;
};
