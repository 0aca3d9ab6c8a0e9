/*
 * Takes items from the loaded board, the saved data of other boards, the storage and the reward
 * box. Both family calls end in RemoveEverywhere, which passes one test for doomed ids and one
 * list of taken ids through the helpers for each place. The object keeps references only, so all
 * that it is built from must outlive it.
 */
#pragma once

#include <functional>

#include "items/removal/item_remover.h"

class ActiveBoardChangeNotifier;
class BoardActions;
class BoardContextDataProvider;
class BoardEntryIndexer;
class BoardGrid;
class IBoardItemSettingsProvider;
class IStorageInventoryModel;
class RewardInventoryModel;

class ItemRemoverManager final : public IItemRemoverManager {
 public:
  ItemRemoverManager(BoardGrid& grid, const BoardEntryIndexer& indexer, BoardActions& actions,
                     const ActiveBoardChangeNotifier& activeBoard,
                     const BoardContextDataProvider& boards,
                     const IBoardItemSettingsProvider& catalog, IStorageInventoryModel& storage,
                     RewardInventoryModel& rewardBox);

  bool RemoveOrderItems(const std::vector<int>& itemIds) override;
  void RemoveItemsFromCategory(const std::vector<int>& categoryIds, int boardId) override;
  std::vector<int> RemoveItemsFromCategory(int categoryId, int boardId,
                                           const std::vector<int>& candidateIds) override;
  void RemoveItemInPosition(Vec2Int position) override;
  bool RemoveItemFromEntry(BoardEntryModel& entry) override;

 private:
  using IsDoomed = std::function<bool(int itemId)>;

  /* Null when no free cell with this id is left outside taken. */
  BoardEntryModel* FindFreeItem(int itemId, const EntryList& taken) const;
  /* Each entry must hold an item, and the stored ids must already be out of the storage: for them
     only the event is raised here. */
  void TakeFromCells(const EntryList& entries, const std::vector<int>& storedIds);

  /* The test decides on cells, bags and stored items, waitingIds on the reward box. */
  std::vector<int> RemoveEverywhere(const IsDoomed& isDoomed, int boardId,
                                    const std::vector<int>& waitingIds);
  void RemoveFromLoadedBoard(const IsDoomed& isDoomed, std::vector<int>& taken);
  /* Announces nothing itself; RemoveEverywhere does so afterwards. */
  void RemoveFromSavedBoard(const IsDoomed& isDoomed, int boardId, std::vector<int>& taken);
  void RemoveFromStorage(const IsDoomed& isDoomed, std::vector<int>& taken);
  void RemoveFromRewardBox(const std::vector<int>& itemIds, int boardId, std::vector<int>& taken);

  BoardGrid& grid_;
  const BoardEntryIndexer& indexer_;
  BoardActions& actions_;
  const ActiveBoardChangeNotifier& activeBoard_;
  const BoardContextDataProvider& boards_;
  const IBoardItemSettingsProvider& catalog_;
  IStorageInventoryModel& storage_;
  RewardInventoryModel& rewardBox_;
};
