/*
 * Draws from a weighted table and counts the drops in a row that missed the target family. When
 * the count reaches the threshold, the draw is among the targets alone. GetItemId changes no
 * count: the caller has to report what was really dropped to HandleItemGenerated, or a run of
 * misses neither grows nor ends.
 */
#include "items/generators/source_drop_control.h"

#include <algorithm>
#include <limits>

#include "catalog/board_item_settings_provider.h"
#include "economy/unlocks/feature_segmenter.h"
#include "options/game_global_settings.h"
#include "toolkit/weighted_random.h"

SourceDropControlModel::SourceDropControlModel(const SourceItemSettings& settings,
                                               int& dropMissCount, IRandomProvider& random,
                                               const IFeatureSegmenterModel& segmenter,
                                               const IBoardItemSettingsProvider& catalog)
    : settings_(settings),
      dropMissCount_(dropMissCount),
      random_(random),
      segmenter_(segmenter),
      catalog_(catalog) {
  // This leaves targetDrops_ empty, which keeps the other methods from reaching for settings that
  // are absent.
  if (!settings.dropControlSettings) return;
  for (const DroppableItemSettings& drop : settings.droppableItems) {
    if (IsInTargetFamily(drop.dropId)) targetDrops_.push_back(drop);
  }
}

// The game may have lost some of its drops since the generator was made.
int SourceDropControlModel::GetItemId() const {
  const auto exists = [this](const DroppableItemSettings& drop) {
    return catalog_.Items().Contains(drop.dropId);
  };
  const auto rate = [&](const DroppableItemSettings& drop) {
    return exists(drop) ? drop.dropRate : 0;
  };
  // If no target exists any more, the whole table serves, since each target would weigh 0. With a
  // threshold of 2, two misses make the third draw overdue.
  const bool isOverdue =
      std::ranges::any_of(targetDrops_, exists) && dropMissCount_ >= DropMissCountThreshold();
  return WeightedRandom(isOverdue ? targetDrops_ : settings_.droppableItems, rate, random_).dropId;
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
