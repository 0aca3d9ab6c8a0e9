/*
 * Keeps a count for each dropped item and lets the milestones decide which drops are reported.
 */
#include "items/generators/source_item_analytics.h"

#include <iterator>

#include "analytics/item_events.h"
#include "options/game_global_settings.h"

SourceItemAnalyticsModel::SourceItemAnalyticsModel(SourceItemAnalyticsData& data,
                                                   IAnalyticsManager& analytics)
    : data_(data),
      analytics_(analytics),
      milestones_({std::begin(GameGlobalSettings::SourceItemAnalytics::Intervals),
                   std::end(GameGlobalSettings::SourceItemAnalytics::Intervals)}) {}

void SourceItemAnalyticsModel::HandleItemGenerated(int itemId) {
  // The milestones are asked about the count before this drop: 0 for the first of its id, 1 for
  // the second.
  const int countBefore = data_.sourceGenerationCounter[itemId]++;
  if (milestones_.TryGetInterval(countBefore)) ItemEvents::GeneratedItem(analytics_, itemId);
}
