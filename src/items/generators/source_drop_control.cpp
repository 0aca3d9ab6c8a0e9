#include "items/generators/source_drop_control.h"

#include <limits>

#include "economy/unlocks/feature_segmenter.h"
#include "options/game_global_settings.h"
#include "toolkit/weighted_random.h"

SourceDropControlModel::SourceDropControlModel(const SourceItemSettings& settings,
                                               int& dropMissCount, IRandomProvider& random,
                                               const IFeatureSegmenterModel& segmenter)
    : settings_(settings), dropMissCount_(dropMissCount), random_(random), segmenter_(segmenter) {
  if (!settings.dropControlSettings) return;
  for (const DroppableItemSettings& drop : settings.droppableItems) {
    if (IsInTargetFamily(drop.dropId)) targetDrops_.push_back(drop);
  }
}

int SourceDropControlModel::GetItemId() const {
  const bool isOverdue = !targetDrops_.empty() && dropMissCount_ >= DropMissCountThreshold();
  const auto& drops = isOverdue ? targetDrops_ : settings_.droppableItems;
  return WeightedRandom(drops, &DroppableItemSettings::dropRate, random_).dropId;
}

void SourceDropControlModel::HandleItemGenerated(int itemId) {
  if (targetDrops_.empty()) return;
  dropMissCount_ = IsInTargetFamily(itemId) ? 0 : dropMissCount_ + 1;
}

bool SourceDropControlModel::IsInTargetFamily(int itemId) const {
  return GameGlobalSettings::ItemSettings::GetItemFamily(itemId) ==
         settings_.dropControlSettings->targetFamilyId;
}

int SourceDropControlModel::DropMissCountThreshold() const {
  const SourceDropSegmentedSettings* segment =
      segmenter_.GetSegmentSettings(settings_.dropControlSettings->segmentedDropSettings);
  return segment ? segment->dropThreshold : std::numeric_limits<int>::max();
}
