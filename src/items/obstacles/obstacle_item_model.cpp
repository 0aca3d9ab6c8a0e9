/*
 * Counts an obstacle's passed stages in its saved record and raises events for others to act on.
 * Damage and breaking are separate calls: passing the last stage only makes TryBreak possible.
 */
#include "items/obstacles/obstacle_item_model.h"

#include <algorithm>

#include "board/cells/board_item_model.h"
#include "catalog/board_item_settings.h"

ObstacleItemModel::ObstacleItemModel(BoardItemModel& item)
    : WatchedPart(item), data_(*item.PersistentData().obstacleItemData) {}

int ObstacleItemModel::TotalStages() const {
  const std::optional<ObstacleItemSettings>& obstacle = Item().Settings().obstacle;
  // Without obstacle settings there are zero stages, so it takes no damage and may break at once.
  return obstacle ? static_cast<int>(obstacle->stages.size()) : 0;
}

std::vector<DroppableItemSettings> ObstacleItemModel::GetDrops(int previousStage,
                                                               int currentStage) const {
  std::vector<DroppableItemSettings> drops;
  // From 0 to 2 gives the drops of stages 0 and 1; the stage reached is not included.
  for (int i = std::max(previousStage, 0); i < std::min(currentStage, TotalStages()); ++i) {
    const auto& ofStage = Item().Settings().obstacle->stages[i].droppableItems;
    drops.insert(drops.end(), ofStage.begin(), ofStage.end());
  }
  return drops;
}

bool ObstacleItemModel::TryDamage(int amount) {
  if (amount < 1 || !CanTakeDamage()) return false;
  const int previous = data_.currentStageIndex;
  // Surplus damage is cut off: 2 + 5 of 3 stages ends at 3.
  data_.currentStageIndex = std::min(previous + amount, TotalStages());
  OnStagesAdvanced.Raise(previous, data_.currentStageIndex);
  return true;
}

void ObstacleItemModel::TryBreak() {
  if (isBroken_ || !IsReadyToBreak()) return;
  // Set before the event, so a call from a listener cannot break it twice.
  isBroken_ = true;
  OnBroken.Raise();
}
