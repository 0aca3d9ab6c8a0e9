/*
 * Reports what happens on the board, all of it to Firebase. Merges and free slots send the values
 * they are given. Sales also ask the play statistics, which is done in a function that runs when
 * the parameters are built.
 */
#include "analytics/board_events.h"

#include "analytics/analytics.h"

namespace {
// Shared by a sale and its undoing, so that both carry the same parameters and can be set against
// each other. The id and the coins are copied into the function.
void SendSaleEvent(IAnalyticsManager& analytics, const char* name, int id, int coins) {
  analytics.SendEvent(name, Sinks::Firebase, [=](const PlayStatistics& statistics) {
    return AnalyticsParameters{{"item_id", id},
                               {"highest_quest_id", statistics.HighestQuestId()},
                               {"current_sc", coins},
                               {"total_in_app_time", statistics.TotalTimePlayed()}};
  });
}
}  // namespace

void BoardEvents::MergedItem(IAnalyticsManager& analytics, int id) {
  analytics.SendEvent("merged_item", Sinks::Firebase, AnalyticsParameters{{"item_id", id}});
}

void BoardEvents::SoldItem(IAnalyticsManager& analytics, int id, int coins) {
  SendSaleEvent(analytics, "sold_item", id, coins);
}

void BoardEvents::UndoSaleItem(IAnalyticsManager& analytics, int id, int coins) {
  SendSaleEvent(analytics, "undo_sale", id, coins);
}

void BoardEvents::FreeSlotsBegin(IAnalyticsManager& analytics, int slots) {
  analytics.SendEvent("free_slots_begin", Sinks::Firebase,
                      AnalyticsParameters{{"free_slots", slots}});
}

// The time comes from the caller here and not from the statistics, though it is sent under the
// same name as in a sale.
void BoardEvents::FreeSlotsEnd(IAnalyticsManager& analytics, int slots, float secondsInGame) {
  analytics.SendEvent(
      "free_slots_end", Sinks::Firebase,
      AnalyticsParameters{{"free_slots", slots}, {"total_in_app_time", secondsInGame}});
}
