/*
 * Makes item models, either fresh from a catalog id or again from a saved record. A fresh one gets
 * its record from NewRecordOf and then passes through Start, which builds the model, starts its
 * parts and raises both events. A saved one passes through Build alone and raises only
 * OnItemCreated. The caller owns the result.
 */
#include "board/cells/board_item_generator.h"

#include <utility>

#include "analytics/analytics.h"
#include "catalog/board_item_settings_provider.h"
#include "toolkit/clocks.h"

BoardItemGenerator::BoardItemGenerator(const IBoardItemSettingsProvider& catalog,
                                       const ItemKinds& kinds, const IDateTimeProvider& clock,
                                       IAnalyticsManager& analytics)
    : catalog_(catalog), kinds_(kinds), clock_(clock), analytics_(analytics) {}

bool BoardItemGenerator::CanGenerateItem(int id) const { return catalog_.Items().Contains(id); }

bool BoardItemGenerator::HasNextItem(int id) const {
  const ItemRecord item = catalog_.Find(id);
  // An unknown id answers false, and so does a next item that this catalog lacks.
  return item && item->mergeable && item->mergeable->nextItemId &&
         CanGenerateItem(*item->mergeable->nextItemId);
}

BoardItemGenerator::NewItem BoardItemGenerator::GenerateItem(int id, LockedItemData lock,
                                                             bool silent) {
  PersistentBoardItemData data = NewRecordOf(id, true);
  // Replaces the whole lock record, whatever NewRecordOf has put there.
  data.lockedItemData = lock;
  return Start(std::move(data), silent);
}

BoardItemGenerator::NewItem BoardItemGenerator::GenerateItem(PersistentBoardItemData saved,
                                                             bool silent) {
  NewItem item = Build(std::move(saved));
  if (!silent) OnItemCreated.Raise(*item);
  return item;
}

BoardItemGenerator::NewItem BoardItemGenerator::GenerateBubbleItem(
    int id, MaybeSaved<BubbleItemData> bubble, bool silent) {
  // The false leaves out the obstacle's record even if the catalog entry would bring one;
  // GetNextItem does the same.
  PersistentBoardItemData data = NewRecordOf(id, false);
  data.bubbleItemData = std::move(bubble);
  return Start(std::move(data), silent);
}

BoardItemGenerator::NewItem BoardItemGenerator::GetNextItem(int id, bool silent) {
  const ItemRecord item = catalog_.Get(id);
  if (!item->mergeable) return nullptr;
  return Start(NewRecordOf(item->mergeable->nextItemId.value(), false), silent);
}

PersistentBoardItemData BoardItemGenerator::NewRecordOf(int id, bool mayBeObstacle) const {
  const ItemRecord settings = catalog_.Get(id);
  PersistentBoardItemData data = PersistentBoardItemData::New(id);
  if (settings->chest) data.currentChestState = ChestState::Closed;
  for (const auto& [kind, row] : kinds_.Rows()) {
    const bool isAllowed = mayBeObstacle || kind != ItemKind::Obstacle;
    if (row.addRecord && isAllowed) row.addRecord(*settings, data);
  }
  return data;
}

BoardItemGenerator::NewItem BoardItemGenerator::Build(PersistentBoardItemData data) {
  // Only a missing stamp is filled in, so a saved item keeps its first time of creation.
  if (data.timeCreated == DateTime()) data.timeCreated = clock_.UtcNow();
  if (data.inGameTimeCreated == 0) {
    data.inGameTimeCreated = analytics_.Statistics().TotalTimePlayed();
  }
  // Has to be read before the next statement, which moves the record away.
  ItemRecord settings = catalog_.Get(data.id);
  // Ids start at 1 and are not part of the record: an item built again from its save gets another
  // one.
  return std::make_unique<BoardItemModel>(++lastUniqueId_, std::move(settings), std::move(data),
                                          catalog_, kinds_);
}

BoardItemGenerator::NewItem BoardItemGenerator::Start(PersistentBoardItemData data, bool silent) {
  NewItem item = Build(std::move(data));
  // Comes before the events, so listeners meet an item whose parts have already started.
  item->StartAsNew();
  if (!silent) OnItemCreated.Raise(*item);
  if (!silent) OnNewItemCreated.Raise(*item);
  return item;
}
