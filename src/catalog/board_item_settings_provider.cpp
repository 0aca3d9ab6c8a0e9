/*
 * Merges the catalog of the active board with the items that events add, and answers lookups from
 * the result. Board 0 holds the main catalog and is active at first; other boards are added by id
 * and must be there before a switch to them. A change to the main catalog or to event items goes
 * through Update, which rebuilds items_ before it tells listeners, so they read the new state.
 */
#include "catalog/board_item_settings_provider.h"

#include <optional>
#include <utility>

#include "base/log.h"

BoardItemSettingsProvider::BoardItemSettingsProvider(const ISettings<ItemCatalog>& mainCatalog) {
  boardCatalogs_[0] = *mainCatalog.Value();
  Rebuild();
  subscriptions_ += mainCatalog.OnUpdate.Subscribe([this, &mainCatalog] {
    boardCatalogs_[0] = *mainCatalog.Value();
    Update();
  });
}

void BoardItemSettingsProvider::SubscribeItemSettings(int liveOpId,
                                                      const std::vector<BoardItemSettings>& items) {
  std::vector<ItemRecord>& records = injected_[liveOpId];
  for (const BoardItemSettings& item : items) {
    records.push_back(std::make_shared<const BoardItemSettings>(item));
  }
  Update();
}

void BoardItemSettingsProvider::UnsubscribeSettings(int liveOpId) {
  std::vector<ItemRecord>* records = injected_.Find(liveOpId);
  if (!records) return;
  records->clear();
  Update();
}

void BoardItemSettingsProvider::SubscribeBoardSettings(int boardId,
                                                       const BoardItemsCatalogSettings& catalog) {
  // The active board is always in the map, so a board added here is never the active one and needs
  // no rebuild.
  if (boardCatalogs_.contains(boardId)) return;
  if (std::optional<ItemCatalog> checked = CheckCatalog(MakeCatalog(catalog))) {
    boardCatalogs_[boardId] = std::move(*checked);
  }
}

void BoardItemSettingsProvider::UnsubscribeBoardSettings(int boardId) {
  // Rebuild reads the active board with at(), which would throw if it had been erased.
  if (boardId == activeBoardId_) return LogError("Can't unsubscribe current active board settings");
  boardCatalogs_.erase(boardId);
}

void BoardItemSettingsProvider::SwitchSettings(int boardId) {
  if (!boardCatalogs_.contains(boardId)) {
    return LogError("No BoardItemSettings found for this id: {}", boardId);
  }
  activeBoardId_ = boardId;
  Rebuild();
  OnSettingsSwitched.Raise(boardId);
}

ItemRecord BoardItemSettingsProvider::GetItemFromBoardId(int itemId, int boardId) const {
  if (boardId == activeBoardId_) return Get(itemId);
  const ItemRecord* record = GetItemsFromBoardId(boardId).Find(itemId);
  return record ? *record : nullptr;
}

const ItemCatalog& BoardItemSettingsProvider::GetItemsFromBoardId(int boardId) const {
  if (boardId == activeBoardId_) return items_;
  const auto catalog = boardCatalogs_.find(boardId);
  if (catalog != boardCatalogs_.end()) return catalog->second;
  LogError("No BoardItemSettings found for this id: {}", boardId);
  // The caller gets a reference, so an unknown board needs an empty catalog that outlives the
  // call.
  static const ItemCatalog kNothing;
  return kNothing;
}

void BoardItemSettingsProvider::Rebuild() {
  items_ = boardCatalogs_.at(activeBoardId_);
  // Categories are gathered before events add their items, so a generator that an event brings
  // does not count.
  sourceCategories_.clear();
  for (const auto& [id, record] : items_) {
    if (record->manualSource) sourceCategories_.insert(record->CategoryId());
  }
  for (const auto& [liveOpId, records] : injected_) {
    for (const ItemRecord& record : records) {
      // The board's own record wins over an event's with the same id, and an earlier event's over
      // a later one's.
      if (!items_.Add(record->id, record)) {
        LogError("Item {} already exists on boardItemSettings.", record->id);
      }
    }
  }
}

void BoardItemSettingsProvider::Update() {
  Rebuild();
  OnUpdate.Raise();
}
