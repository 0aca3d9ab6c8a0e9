/*
 * Keeps the discovery record of the loaded board by listening to created items and told changes.
 * The record lies outside, in the board's context data; this class only points at it, and its
 * questions and notes go through that pointer.
 */
#pragma once

#include "board/board_change_notifier.h"
#include "board/discovery/item_discovery_tracker.h"

class BoardContextDataProvider;
class BoardGrid;
class BoardItemGenerator;
class BoardItemModel;

class ItemDiscoveryModel : public IItemDiscoveryTracker {
 public:
  ItemDiscoveryModel(BoardContextDataProvider& boards, BoardGrid& grid,
                     BoardItemGenerator& generator, IBoardChangeNotifierModel& changes);

  // Has to come before InitializeBoard, or the new board's items are noted in the previous record.
  void UpdateData(ItemDiscoveryData& data) { data_ = &data; }
  void InitializeBoard();  // notes all that stands on it

  bool HasItemBeenDiscovered(int itemId) const override;
  bool HasItemBeenUnlocked(int itemId) const override;
  bool HasItemFamilyBeenUnlocked(int itemFamily) const override;
  const OrderedSet<int>& UnlockedItemIds() const override { return data_->unlockedItemIds; }

  void DiscoverItem(int itemId) override;
  void UnlockItem(int itemId) override;

 private:
  void HandleChanges(const EntryChanges& changes);
  void Note(const BoardItemModel* item);

  BoardGrid& grid_;
  ItemDiscoveryData* data_;  // of the loaded board
  Subscriptions subscriptions_;
};
