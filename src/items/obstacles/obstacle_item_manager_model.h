#pragma once

#include "board/changes/board_actions.h"

class ActiveBoardChangeNotifier;
class EmptyEntryFinder;
class IRandomProvider;
class ItemDropper;
class ObstacleItemModel;
class ResourceManagerModel;

// A tap on an obstacle costs one charge of the board's resource, and may shake something loose.
class IObstacleItemManagerModel {
 public:
  virtual ~IObstacleItemManagerModel() = default;

  // False: refused, nothing changed.
  [[nodiscard]] virtual bool TryDamage(BoardItemModel& item) = 0;

  Event<> OnDamaged;                 // also when nothing has dropped
  Event<EntryWay> OnEntryGenerated;  // from the obstacle to what it has dropped
  Event<> OnBroken;                  // one has left the board
};

class ObstacleItemManagerModel final : public IObstacleItemManagerModel {
 public:
  ObstacleItemManagerModel(BoardGrid& grid, const EmptyEntryFinder& finder, ItemDropper& dropper,
                           BoardActions& actions, ResourceManagerModel& resources,
                           const ActiveBoardChangeNotifier& activeBoard, IRandomProvider& random);

  void Watch(ObstacleItemModel& obstacle);
  [[nodiscard]] bool TryDamage(BoardItemModel& item) override;

 private:
  EntryRef EntryOf(const ObstacleItemModel& obstacle) const;
  void DropStages(const ObstacleItemModel& obstacle, int previousStage, int currentStage);
  void Remove(const ObstacleItemModel& obstacle);

  BoardGrid& grid_;
  const EmptyEntryFinder& finder_;
  ItemDropper& dropper_;
  BoardActions& actions_;
  ResourceManagerModel& resources_;
  const ActiveBoardChangeNotifier& activeBoard_;
  IRandomProvider& random_;
};
