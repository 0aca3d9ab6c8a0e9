/*
 * Reports the treasure's offers, awards and endings to Firebase. There are two kinds of report:
 * those about a board, which begin with its id and may add details, and those without one, which
 * tell the quests done so far. Each kind has a helper that builds the parameters, and the public
 * functions add only the event name and their details.
 */
#include "analytics/treasure_events.h"

#include <string>

#include "analytics/analytics.h"

namespace {

// The id passes through ReportedBoard() first, so all board events write it the same way. Extra
// parameters are added after it, and by default there are none.
void SendBoardEvent(IAnalyticsManager& analytics, const char* name, int boardId,
                    const AnalyticsParameters& more = {}) {
  AnalyticsParameters parameters = {{"board_id", ReportedBoard(boardId)}};
  for (const auto& [key, value] : more) parameters.Add(key, value);
  analytics.SendEvent(name, Sinks::Firebase, std::move(parameters));
}

// The lambda captures nothing; both numbers are read from the statistics when the manager calls
// it.
void SendProgressEvent(IAnalyticsManager& analytics, const char* name) {
  analytics.SendEvent(name, Sinks::Firebase, [](const PlayStatistics& statistics) {
    return AnalyticsParameters{{"highest_quest_id", statistics.HighestQuestId()},
                               {"completed_quests", statistics.CompletedQuests()}};
  });
}

}  // namespace

void TreasureEvents::TreasureChanceOrderItemOffered(IAnalyticsManager& analytics, int itemId,
                                                    int boardId) {
  SendBoardEvent(analytics, "treasure_chance_item_offered", boardId, {{"item_id", itemId}});
}

void TreasureEvents::TreasureChanceSourceItemOffered(IAnalyticsManager& analytics, int itemId,
                                                     int boardId) {
  // The event calls the source item a gift, while its award below is named after the source item.
  // Offer and award must be matched by these names as written.
  SendBoardEvent(analytics, "treasure_chance_gift_offered", boardId, {{"item_id", itemId}});
}

void TreasureEvents::TreasureChanceHCOffered(IAnalyticsManager& analytics, int boardId) {
  SendBoardEvent(analytics, "treasure_chance_HC_offered", boardId);
}

void TreasureEvents::RandomTreasureOrderItemAwarded(IAnalyticsManager& analytics, int itemId,
                                                    DynamicCostType costType, CurrencyType currency,
                                                    int boardId) {
  // Cost type and currency are sent by name rather than by number, so reordering the enums leaves
  // the reports unchanged.
  SendBoardEvent(analytics, "treasure_chance_order_item_awarded", boardId,
                 {{"item_id", itemId},
                  {"cost_type", std::string(NameOf(costType))},
                  {"currency_type", std::string(NameOf(currency))}});
}

void TreasureEvents::RandomTreasureSourceItemAwarded(IAnalyticsManager& analytics, int boardId) {
  SendBoardEvent(analytics, "treasure_chance_source_item_awarded", boardId);
}

void TreasureEvents::RandomTreasureHCAwarded(IAnalyticsManager& analytics, int boardId) {
  SendBoardEvent(analytics, "treasure_chance_hc_awarded", boardId);
}

void TreasureEvents::RandomTreasureDismiss(IAnalyticsManager& analytics, int boardId) {
  SendBoardEvent(analytics, "treasure_chance_dismiss", boardId);
}

void TreasureEvents::RandomTreasureGotAll(IAnalyticsManager& analytics, int boardId) {
  SendBoardEvent(analytics, "treasure_chance_got_all", boardId);
}

// Shares its event name with the overload that takes a board. The two are told apart by their
// parameters: board_id there, quests here.
void TreasureEvents::RandomTreasureDismiss(IAnalyticsManager& analytics) {
  SendProgressEvent(analytics, "treasure_chance_dismiss");
}

void TreasureEvents::RandomTreasureGotAll(IAnalyticsManager& analytics) {
  SendProgressEvent(analytics, "treasure_chance_got_all");
}
