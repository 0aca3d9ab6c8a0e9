#pragma once

#include <memory>

#include "base/event.h"
#include "board/cells/board_item_model.h"

class IAnalyticsManager;
class IDateTimeProvider;

// The only maker of items. The caller lays them on a cell. An id that the loaded board's catalog
// lacks throws: ask CanGenerateItem before anything is paid or taken.
class BoardItemGenerator {
 public:
  using NewItem = std::unique_ptr<BoardItemModel>;

  BoardItemGenerator(const IBoardItemSettingsProvider& catalog, const ItemKinds& kinds,
                     const IDateTimeProvider& clock, IAnalyticsManager& analytics);

  bool CanGenerateItem(int id) const;
  bool HasNextItem(int id) const;

  NewItem GenerateItem(int id, LockedItemData lock = LockedItemData::New(), bool silent = false);
  NewItem GenerateItem(PersistentBoardItemData saved, bool silent = false);  // as it was
  NewItem GenerateBubbleItem(int id, MaybeSaved<BubbleItemData> bubble, bool silent = false);
  NewItem GetNextItem(int id, bool silent = false);  // null at the top of its family

  // Unless silent; it is on no cell yet.
  Event<Ref<BoardItemModel>> OnItemCreated;  // also what comes back as it was
  Event<Ref<BoardItemModel>> OnNewItemCreated;

 private:
  PersistentBoardItemData NewRecordOf(int id, bool mayBeObstacle) const;
  NewItem Build(PersistentBoardItemData data);
  NewItem Start(PersistentBoardItemData data, bool silent);

  const IBoardItemSettingsProvider& catalog_;
  const ItemKinds& kinds_;
  const IDateTimeProvider& clock_;
  IAnalyticsManager& analytics_;
  ItemUniqueId lastUniqueId_ = 0;
};
