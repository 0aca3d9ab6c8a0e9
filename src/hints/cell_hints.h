#pragma once

#include "base/event.h"
#include "hints/helper_condition_tracker.h"
#include "hints/helper_model.h"

class BoardEntryIndexer;
class EmptyEntryFinder;
class IBoardChangeNotifierModel;
class IChestManagerModel;
class IEnergyModel;
class IRandomProvider;
class IStorageInventoryModel;

// The hints that point at one cell; never at an item that is hidden, locked or in a bubble.

// The best piece of luggage that is still closed, while none is opening.
class ChestLockedIndicatorModel final : public IHelperModel {
 public:
  ChestLockedIndicatorModel(const HelperConditionTracker& conditions,
                            const IChestManagerModel& chests)
      : conditions_(conditions), chests_(chests) {}
  std::optional<Hint> Evaluate() override;

 private:
  const HelperConditionTracker& conditions_;
  const IChestManagerModel& chests_;
};

// Energy when the player has none, else something that no merge makes better.
class CollectibleIndicatorModel final : public IHelperModel {
 public:
  CollectibleIndicatorModel(const HelperConditionTracker& conditions,
                            const BoardEntryIndexer& indexer, const IEnergyModel& energy,
                            IRandomProvider& random)
      : conditions_(conditions), indexer_(indexer), energy_(energy), random_(random) {}
  std::optional<Hint> Evaluate() override;

 private:
  const HelperConditionTracker& conditions_;
  const BoardEntryIndexer& indexer_;
  const IEnergyModel& energy_;
  IRandomProvider& random_;
};

// Looks at the whole board.
class BoardHintModel : public IHelperModel {
 public:
  BoardHintModel(const HelperConditionTracker& conditions, const BoardEntryIndexer& indexer,
                 const EmptyEntryFinder& finder)
      : conditions_(conditions), indexer_(indexer), finder_(finder) {}

 protected:
  const HelperConditionTracker& conditions_;
  const BoardEntryIndexer& indexer_;
  const EmptyEntryFinder& finder_;
};

// On a full board: what to collect.
class EmergencyCollectModel final : public BoardHintModel {
 public:
  using BoardHintModel::BoardHintModel;
  std::optional<Hint> Evaluate() override;
};

// On a full board: what to store.
class InventoryStoreHelperModel final : public BoardHintModel {
 public:
  InventoryStoreHelperModel(const HelperConditionTracker& conditions,
                            const BoardEntryIndexer& indexer, const EmptyEntryFinder& finder,
                            const IStorageInventoryModel& storage,
                            const IBoardChangeNotifierModel& changes);
  std::optional<Hint> Evaluate() override;

 private:
  bool IsStorageTheWayOut() const;
  void UpdateWindow();

  const IStorageInventoryModel& storage_;
  LingeringWindow window_;
  Subscriptions subscriptions_;
};

// The best toolbox that has something to give.
class PermanentSourceTapIndicatorModel final : public BoardHintModel {
 public:
  using BoardHintModel::BoardHintModel;
  std::optional<Hint> Evaluate() override;
};

// Open luggage or a rod, when the board has room for all that is in it.
class TemporarySourceTapIndicatorModel final : public BoardHintModel {
 public:
  using BoardHintModel::BoardHintModel;
  std::optional<Hint> Evaluate() override;
};
