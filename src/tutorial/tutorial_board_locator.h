#pragma once

#include "base/geometry.h"

class BoardEntryIndexer;
class BoardEntryModel;
class BoardGrid;
class BoardItemModel;
class EmptyEntryFinder;
class IOrderNeeds;

// Finds the cells that lessons point at, each the first of its kind; null: there is none.
class TutorialBoardLocator {
 public:
  TutorialBoardLocator(BoardGrid& grid, const BoardEntryIndexer& index,
                       const EmptyEntryFinder& finder, const IOrderNeeds& orders)
      : grid_(grid), index_(index), finder_(finder), orders_(orders) {}

  BoardEntryModel* GetEntryModelByPosition(Vec2Int position) const;
  BoardEntryModel* GetUnlockedEntryById(int itemId) const;
  BoardEntryModel* GetDistinctEntry(const BoardEntryModel& entry) const;  // its twin, also in a web
  BoardEntryModel* FindLowestAvailableItemToStore() const;  // rather one that no order wants
  BoardEntryModel* GetDepletedSource() const;
  BoardEntryModel* GetBubbleItem() const;  // one that gems can buy
  BoardEntryModel* GetChestItem() const;   // the one that opens, else one that could

  bool HasAvailableEntry() const;
  bool CanBeMerged(int itemId) const;                    // of what can be seen
  static bool IsRefillable(const BoardItemModel& item);  // a generator that may teach the refill

 private:
  BoardGrid& grid_;
  const BoardEntryIndexer& index_;
  const EmptyEntryFinder& finder_;
  const IOrderNeeds& orders_;
};
