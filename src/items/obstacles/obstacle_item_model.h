#pragma once

#include <vector>

#include "base/fields.h"
#include "catalog/source_item_settings.h"
#include "items/watched_part.h"

struct ObstacleItemData {
  int currentStageIndex = {};  // stages that are passed

  bool operator==(const ObstacleItemData&) const = default;
  static constexpr auto fields =
      Fields(Field{"currentStageIndex", &ObstacleItemData::currentStageIndex});
};

// What stands in the way on an event's board, and is cleared stage by stage.
class ObstacleItemModel final : public WatchedPart {
 public:
  explicit ObstacleItemModel(BoardItemModel& item);

  int CurrentStageIndex() const { return data_.currentStageIndex; }
  int TotalStages() const;
  bool IsReadyToBreak() const { return CurrentStageIndex() >= TotalStages(); }
  bool CanTakeDamage() const { return !IsReadyToBreak(); }
  bool IsBroken() const { return isBroken_; }
  // What may drop on the way from one stage to another.
  std::vector<DroppableItemSettings> GetDrops(int previousStage, int currentStage) const;

  [[nodiscard]] bool TryDamage(int amount);
  void TryBreak();  // by its cell on the screen, once the last stage has been shown

  Event<int, int> OnStagesAdvanced;  // from, to
  Event<> OnBroken;

 private:
  ObstacleItemData& data_;
  bool isBroken_ = false;
};
