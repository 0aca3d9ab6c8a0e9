#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "base/error.h"
#include "base/event.h"
#include "catalog/item_catalog.h"
#include "config/settings.h"

// The items of the active board. Knows the catalogs of the other boards too.
class IBoardItemSettingsProvider {
 public:
  virtual ~IBoardItemSettingsProvider() = default;

  virtual const ItemCatalog& Items() const = 0;                      // with those of events
  virtual const std::set<int>& ManualSourcesCategories() const = 0;  // without them
  ItemRecord Find(int itemId) const {                                // null: there is none
    const ItemRecord* record = Items().Find(itemId);
    return record ? *record : nullptr;
  }
  ItemRecord Get(int itemId) const {
    if (ItemRecord record = Find(itemId)) return record;
    throw InvalidOperationError("Id not found " + std::to_string(itemId) + ".");
  }

  // Events add items to whichever board is active.
  virtual void SubscribeItemSettings(int liveOpId, const std::vector<BoardItemSettings>& items) = 0;
  virtual void UnsubscribeSettings(int liveOpId) = 0;

  // Others bring a board of their own. The first catalog of a board stays.
  virtual void SubscribeBoardSettings(int boardId, const BoardItemsCatalogSettings& catalog) = 0;
  virtual void UnsubscribeBoardSettings(int boardId) = 0;
  virtual void SwitchSettings(int boardId) = 0;
  virtual int ActiveBoardId() const = 0;

  // Throws for an item that the active board lacks; null for one that another board lacks.
  virtual ItemRecord GetItemFromBoardId(int itemId, int boardId) const = 0;
  virtual const ItemCatalog& GetItemsFromBoardId(int boardId) const = 0;

  Event<int> OnSettingsSwitched;  // the board
  Event<> OnUpdate;               // the main catalog has changed, or what events add
};

class BoardItemSettingsProvider final : public IBoardItemSettingsProvider {
 public:
  explicit BoardItemSettingsProvider(const ISettings<ItemCatalog>& mainCatalog);

  const ItemCatalog& Items() const override { return items_; }
  const std::set<int>& ManualSourcesCategories() const override { return sourceCategories_; }

  void SubscribeItemSettings(int liveOpId, const std::vector<BoardItemSettings>& items) override;
  void UnsubscribeSettings(int liveOpId) override;

  void SubscribeBoardSettings(int boardId, const BoardItemsCatalogSettings& catalog) override;
  void UnsubscribeBoardSettings(int boardId) override;
  void SwitchSettings(int boardId) override;
  int ActiveBoardId() const override { return activeBoardId_; }

  ItemRecord GetItemFromBoardId(int itemId, int boardId) const override;
  const ItemCatalog& GetItemsFromBoardId(int boardId) const override;

 private:
  void Rebuild();
  void Update();

  std::map<int, ItemCatalog> boardCatalogs_;
  OrderedMap<int, std::vector<ItemRecord>> injected_;  // by event
  int activeBoardId_ = 0;
  ItemCatalog items_;
  std::set<int> sourceCategories_;
  Subscriptions subscriptions_;
};
