/*
 * Turns what happens to orders into analytics events. Activation and completion share
 * SendOrderEvent and so carry the same parameters under different names, while the two milestone
 * events build their own. Values of the order are copied when the event is sent, and the player's
 * totals are read from the statistics when the parameters are built.
 */
#include "analytics/order_events.h"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>

#include "analytics/analytics.h"
#include "base/error.h"
#include "platform/engine/shell/device.h"
#include "toolkit/number_formatter.h"

// Whole, with two digits at least, and grouped as on the player's system: "05", "1,235" or "1.235".
static std::string OrderDifficultyText(float difficulty) {
  // Has to come first: clamp lets NaN through, and converting that to int is undefined.
  if (!std::isfinite(difficulty)) return "NaN";
  // Rounds, then limits to a range that fits an int: 4.6 becomes 5 and later "05", while -3
  // becomes 0 and later "00".
  const auto whole = static_cast<int>(std::clamp(std::round(difficulty), 0.0f, 2e9f));
  // Padding matters just below 10, as larger numbers have two digits already.
  if (whole < 10) return fmt::format("{:02}", whole);
  try {
    return ToLocalizedThousandString(whole, Device::Language());
  } catch (const ArgumentError&) {  // a system may speak what nobody has heard of
    return ToLocalizedThousandString(whole, "en");
  }
}

static void SendOrderEvent(IAnalyticsManager& analytics, std::string name,
                           const ReportedOrder& order) {
  std::string objectives;
  // A space follows each id, the last one too: 12 and 40 give "12 40 ". No objectives give an
  // empty text.
  for (const int itemId : order.objectives) objectives += fmt::format("{} ", itemId);
  analytics.SendEvent(
      std::move(name), Sinks::Firebase | Sinks::Singular, [=](const PlayStatistics& statistics) {
        // The capture holds a copy of the whole order, so the caller may drop its own. Level and
        // quests come from the player's progress, which the statistics must know by then.
        return AnalyticsParameters{{"order_id", order.id},
                                   {"order_type", order.type},
                                   {"received_timestamp", ToUnixTimestamp(order.receivedAt)},
                                   {"order_objectives", objectives},
                                   {"event_active", order.isEventActive},
                                   {"order_difficulty", OrderDifficultyText(order.difficulty)},
                                   {"total_orders_completed", order.totalOrdersCompleted},
                                   {"total_in_app_time", statistics.TotalTimePlayed()},
                                   {"current_level", statistics.CurrentLevel()},
                                   {"total_quests_completed", statistics.CompletedQuests()}};
      });
}

void OrderEvents::OrderActivated(IAnalyticsManager& analytics, const ReportedOrder& order) {
  SendOrderEvent(analytics, "order_activated", order);
}

void OrderEvents::OrderCompleted(IAnalyticsManager& analytics, const ReportedOrder& order) {
  SendOrderEvent(analytics, "order_completed", order);
}

// The count is a parameter here, and the event name stays the same.
void OrderEvents::TotalOrdersCompleted(IAnalyticsManager& analytics, int count) {
  analytics.SendEvent("total_orders_completed", Sinks::Firebase | Sinks::Singular,
                      [=](const PlayStatistics& statistics) {
                        return AnalyticsParameters{
                            {"completed_count", count},
                            {"total_in_app_time", statistics.TotalTimePlayed()},
                            {"current_level", statistics.CurrentLevel()}};
                      });
}

void OrderEvents::OrdersGroupUnlocked(IAnalyticsManager& analytics, int groupId) {
  // The group is told by the name alone: group 3 sends "orders_group_unlocked_3", with no
  // parameter for it.
  analytics.SendEvent(fmt::format("orders_group_unlocked_{0}", groupId), Sinks::Firebase,
                      [](const PlayStatistics& statistics) {
                        return AnalyticsParameters{
                            {"total_in_app_time", statistics.TotalTimePlayed()},
                            {"current_level", statistics.CurrentLevel()}};
                      });
}
