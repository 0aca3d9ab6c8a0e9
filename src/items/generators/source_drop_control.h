#pragma once

#include <vector>

#include "catalog/source_item_settings.h"

class IBoardItemSettingsProvider;
class IFeatureSegmenterModel;
class IRandomProvider;

// Draws what one generator drops. After too many drops that missed the family of its drop control,
// it draws among the items of that family alone.
class SourceDropControlModel {
 public:
  SourceDropControlModel(const SourceItemSettings& settings, int& dropMissCount,
                         IRandomProvider& random, const IFeatureSegmenterModel& segmenter,
                         const IBoardItemSettingsProvider& catalog);

  int GetItemId() const;
  void HandleItemGenerated(int itemId);

 private:
  bool IsInTargetFamily(int itemId) const;
  int DropMissCountThreshold() const;

  const SourceItemSettings& settings_;
  int& dropMissCount_;  // of the save
  IRandomProvider& random_;
  const IFeatureSegmenterModel& segmenter_;
  const IBoardItemSettingsProvider& catalog_;
  std::vector<DroppableItemSettings> targetDrops_;  // empty: nothing is controlled
};
