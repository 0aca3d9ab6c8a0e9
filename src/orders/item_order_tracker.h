#pragma once

#include <memory>
#include <vector>

#include "base/event.h"
#include "board/board_change_notifier.h"
#include "orders/order_model.h"

class BoardEntryIndexer;
class IStorageInventoryModel;

// Where the player keeps what orders can take.
struct OrderTrackerFactory {
  OrderTrackerFactory(const BoardEntryIndexer& index, const IBoardChangeNotifierModel& changes,
                      const IStorageInventoryModel& storage)
      : index(index), changes(changes), storage(storage) {}

  std::unique_ptr<ItemOrderTracker> Create(const std::vector<int>& itemObjectives) const;

  const BoardEntryIndexer& index;
  const IBoardChangeNotifierModel& changes;
  const IStorageInventoryModel& storage;
};

// Counts how many of an order's items the player has: free ones on the board, and stored ones.
class ItemOrderTracker {
 public:
  ItemOrderTracker(const std::vector<int>& itemObjectives, const OrderTrackerFactory& places);

  const OrderedMap<int, ObjectiveProgressEntry>& Progress() const { return progress_; }

  void StartTracking();
  void StopTracking() { tracking_.Drop(); }  // its counts stay as they are
  void Recount();                            // and tell nobody
  void EvaluateProgress();

  Event<> OnProgress;  // it has counted again

 private:
  bool Concerns(const EntryChangeData& change) const;

  const OrderTrackerFactory& places_;
  OrderedMap<int, ObjectiveProgressEntry> progress_;
  std::vector<Vec2Int> countedCells_;
  Subscriptions tracking_;
};
