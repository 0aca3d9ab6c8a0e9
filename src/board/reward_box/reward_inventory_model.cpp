/*
 * Keeps won items and card packs waiting in one queue per source and board, and hands them out one
 * at a time. Items enter through QueueItem or Add, packs through QueueCardPack, and the saved data
 * is changed before events are raised. On the way out TryPeek picks the front of the first filled
 * queue in priority order, and ForceRemove either opens it as a pack or lays it on a free cell.
 * The shown board's id decides which queues are read, so UpdateData has to run on each change of
 * board. Items that the catalog lacks move to the board's cached entries.
 */
#include "board/reward_box/reward_inventory_model.h"

#include <algorithm>

#include "base/log.h"
#include "board/board_context_data_provider.h"
#include "board/cells/board_data.h"
#include "board/reward_box/reward_inventory_data.h"
#include "board/reward_box/reward_inventory_settings.h"
#include "board/reward_box/reward_placer.h"
#include "catalog/board_item_settings_provider.h"
#include "options/game_global_settings.h"
#include "persistence/game_context_data.h"
#include "sound/sound_effects_model.h"
#include "toolkit/enum_values.h"
#include "ui/toast_notification_type.h"

RewardInventoryModel::RewardInventoryModel(const ISettings<RewardInventorySettings>& settings,
                                           BoardContextDataProvider& boards,
                                           const IBoardItemSettingsProvider& catalog,
                                           ISoundEffectsModel& sounds)
    : settings_(settings), boards_(boards), catalog_(catalog), sounds_(sounds) {}

void RewardInventoryModel::UpdateData(int boardId) {
  boardId_ = boardId;
  // A cell position chosen for the former board means nothing on the next.
  spawnOverride_ = {};
}

int RewardInventoryModel::Count() const {
  const std::vector<int>* packs = FindQueue(RewardSource::CardPacks);
  const bool areClosed = packs && !OnPackCollected.HasListeners();
  // Packs count only while something listens for them: five entries, two of them packs, make 3
  // without a listener and 5 with one.
  return CountOnBoard(boardId_) - (areClosed ? static_cast<int>(packs->size()) : 0);
}

std::optional<WaitingReward> RewardInventoryModel::TryPeek() const {
  if (!HasItems()) return {};
  const auto settings = settings_.Value();
  for (const RewardSource source : settings->priority) {
    if (source == RewardSource::CardPacks && !OnPackCollected.HasListeners()) continue;
    const std::vector<int>* queue = FindQueue(source);
    if (queue && !queue->empty()) return WaitingReward{queue->front(), source};
  }
  // Reached when what waits belongs only to sources that are missing from the priority list.
  LogError(
      "Existing items in RewardInventory but no matching RewardSource was found in "
      "reward-inventory-settings.json");
  return {};
}

std::vector<int> RewardInventoryModel::Items() const {
  std::vector<int> items;
  const RewardInventoryData* data = FindData(boardId_);
  if (!data) return items;
  for (const auto& [source, queue] : data->queues) {
    if (source != RewardSource::CardPacks) items.insert(items.end(), queue.begin(), queue.end());
  }
  return items;
}

std::vector<int> RewardInventoryModel::CardPacks() const {
  const RewardInventoryData* data = FindData(kMainBoard);
  const std::vector<int>* packs = data ? data->queues.Find(RewardSource::CardPacks) : nullptr;
  return packs ? *packs : std::vector<int>();
}

bool RewardInventoryModel::ContainsItem(int itemId) const {
  // Searches item queues alone, since pack ids are numbers of their own and could equal an item
  // id.
  return std::ranges::count(Items(), itemId) > 0;
}

bool RewardInventoryModel::IsKeptForLater(int itemId) const {
  const BoardContextData* board = boards_.GetBoardContextData(boardId_);
  const BoardData* cells = board ? board->boardData.Get() : nullptr;
  return cells &&
         std::ranges::count(cells->cachedEntries, itemId, &PersistentBoardItemData::id) > 0;
}

// Packs wait on the main board, whichever is shown: the box of an event goes with it.
void RewardInventoryModel::QueueCardPack(int packId) {
  if (boardId_ == kMainBoard) return Add(packId, true, RewardSource::CardPacks);
  // OnItemAdded is left out, because the box of the shown board gains nothing.
  Append(kMainBoard, packId, RewardSource::CardPacks);
  OnInventoryChanged.Raise();
}

void RewardInventoryModel::Add(int id, bool instantAdd, RewardSource source) {
  const auto& instantSources = GameGlobalSettings::RewardInventory::InstantAddSources;
  // Queued first so that listeners find the item in the box. The placer is not told of packs,
  // which are no items of the board.
  Append(boardId_, id, source);
  if (placer_ && source != RewardSource::CardPacks) placer_->TellHoldingsChanged();
  OnItemAdded.Raise(id, instantAdd || std::ranges::count(instantSources, source) > 0);
  OnInventoryChanged.Raise();
}

bool RewardInventoryModel::QueueItem(int boardId, int itemId, bool instantAdd,
                                     RewardSource source) {
  // Only for the board that is shown does the catalog throw at an item that it lacks.
  const ItemRecord item = boardId == catalog_.ActiveBoardId()
                              ? catalog_.Find(itemId)
                              : catalog_.GetItemFromBoardId(itemId, boardId);
  if (!item) {
    // False means that the item is not in the box, not that it is forgotten: it waits in the
    // cached entries if its board has data.
    KeepForLater(boardId, itemId);
    return false;
  }
  if (boardId == boardId_) {
    Add(itemId, instantAdd, source);
  } else {
    Append(boardId, itemId, source);
    OnInventoryChanged.Raise();
  }
  return true;
}

int RewardInventoryModel::CountOnBoard(int boardId) const {
  const RewardInventoryData* data = FindData(boardId);
  return data ? data->Count() : 0;
}

bool RewardInventoryModel::ForceRemove() {
  const std::optional<WaitingReward> next = TryPeek();
  if (!next) return false;
  if (next->source != RewardSource::CardPacks) return Place(*next);
  CollectPack(*next);
  return true;
}

OrderedMap<RewardSource, int> RewardInventoryModel::DeleteItem(int itemId) {
  OrderedMap<RewardSource, int> deleted;
  for (const RewardSource source : GetValues<RewardSource>()) {
    // Looked up anew in each turn, since TellDeletion lets listeners change the box or the board.
    std::vector<int>* queue = FindQueue(source);
    const int count = queue ? static_cast<int>(std::erase(*queue, itemId)) : 0;
    if (count == 0) continue;
    deleted.Add(source, count);
    TellDeletion();
  }
  return deleted;
}

OrderedMap<RewardSource, std::vector<int>> RewardInventoryModel::DeleteCategoryItem(
    int categoryId) {
  // The ids are gathered first, because DeleteItem raises events and the catalog must not change
  // under the loop over it.
  std::vector<int> family;
  for (const auto& [id, item] : catalog_.Items()) {
    if (item->CategoryId() == categoryId) family.push_back(id);
  }
  OrderedMap<RewardSource, std::vector<int>> deleted;
  for (const int id : family) {
    for (const auto& [source, count] : DeleteItem(id)) {
      // Turns a count back into ids: a count of 2 for id 101000 under Shop adds 101000 twice.
      deleted[source].insert(deleted[source].end(), count, id);
    }
  }
  return deleted;
}

bool RewardInventoryModel::DeleteSource(RewardSource source) {
  RewardInventoryData* data = FindData(source == RewardSource::CardPacks ? kMainBoard : boardId_);
  std::vector<int>* queue = data ? data->queues.Find(source) : nullptr;
  if (!queue || queue->empty()) return false;
  queue->clear();
  TellDeletion();
  return true;
}

RewardInventoryData* RewardInventoryModel::FindData(int boardId) const {
  // Null for a board without data or one whose box was never used; reading creates no box.
  BoardContextData* board = boards_.GetBoardContextData(boardId);
  return board ? board->rewardInventoryData.Get() : nullptr;
}

std::vector<int>* RewardInventoryModel::FindQueue(RewardSource source) const {
  RewardInventoryData* data = FindData(boardId_);
  return data ? data->queues.Find(source) : nullptr;
}

void RewardInventoryModel::Append(int boardId, int id, RewardSource source) {
  BoardContextData& board = boards_.GetOrCreateBoardContextData(boardId);
  board.rewardInventoryData.OrNew().queues[source].push_back(id);
}

// It comes back with the first start that knows it again, unless its board has gone for good.
void RewardInventoryModel::KeepForLater(int boardId, int itemId) {
  BoardContextData* board = boards_.GetBoardContextData(boardId);
  if (!board) return;
  board->boardData.OrNew().cachedEntries.push_back(PersistentBoardItemData::New(itemId));
}

void RewardInventoryModel::TakeOut(const WaitingReward& next) {
  // Needs the result of a TryPeek on the same board, with no event between, or the queue could be
  // missing or its front another item.
  std::vector<int>& queue = *FindQueue(next.source);
  queue.erase(queue.begin());
}

void RewardInventoryModel::CollectPack(const WaitingReward& pack) {
  // Out of the queue before the event, so a listener that looks into the box doesn't meet the same
  // pack again.
  TakeOut(pack);
  OnPackCollected.Raise(pack.id);
  TellPacksChanged();
  sounds_.PlaySourceItemClick();
}

bool RewardInventoryModel::Place(const WaitingReward& item) {
  const EntryRef cell = placer_ ? placer_->FindCell(spawnOverride_) : nullptr;
  if (!cell) {
    OnInvalidInputTriggered.Raise(ToastNotificationType::FullBoard);
    return false;
  }
  // Only now that a cell is sure does the item leave the queue, and it does so before Lay, whose
  // events may switch boards and with them the queue that TakeOut would find.
  TakeOut(item);
  // Left at the front, an item that the game no longer knows would hold up all behind it.
  if (!catalog_.Find(item.id)) {
    LogError("Item {} of the reward box doesn't exist. It will be cached.", item.id);
    KeepForLater(boardId_, item.id);
    TellDeletion();
    // False although the box has changed: nothing was laid, and the tap ends here.
    return false;
  }
  placer_->Lay(item.id, cell, WorldPosition());
  OnItemRemoved.Raise(cell);
  OnInventoryChanged.Raise();
  sounds_.PlaySourceItemClick();
  return true;
}

void RewardInventoryModel::TellPacksChanged() {
  OnItemDeleted.Raise();
  OnInventoryChanged.Raise();
}

void RewardInventoryModel::TellDeletion() {
  if (placer_) placer_->TellHoldingsChanged();
  OnItemDeleted.Raise();
  OnInventoryChanged.Raise();
}
