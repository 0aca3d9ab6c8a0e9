#pragma once

#include "base/fields.h"
#include "base/ordered_map.h"
#include "toolkit/milestone_interval.h"

class IAnalyticsManager;

struct SourceItemAnalyticsData {
  static constexpr bool mayBeLost = true;

  OrderedMap<int, int> sourceGenerationCounter = {};  // by the item that was dropped

  bool operator==(const SourceItemAnalyticsData&) const = default;
  static constexpr auto fields =
      Fields(Field{"sourceGenerationCounter", &SourceItemAnalyticsData::sourceGenerationCounter});
};

// Counts what generators drop, and reports it ever more rarely.
class SourceItemAnalyticsModel {
 public:
  SourceItemAnalyticsModel(SourceItemAnalyticsData& data, IAnalyticsManager& analytics);
  void HandleItemGenerated(int itemId);

 private:
  SourceItemAnalyticsData& data_;
  IAnalyticsManager& analytics_;
  MilestoneInterval milestones_;
};
