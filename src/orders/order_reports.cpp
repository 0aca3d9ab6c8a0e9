/*
 * Passes order events on to analytics, to the ads tracker and to the playtime model. The count of
 * delivered orders is read afresh from its tracker at each activation or completion and travels
 * inside a flat copy of the order. A group unlock goes to analytics alone. Nothing is counted or
 * kept here.
 */
#include "orders/order_reports.h"

#include "ads/ad_event_tracker.h"
#include "analytics/order_events.h"
#include "analytics/playtime_analytics_model.h"
#include "options/game_global_settings.h"
#include "orders/completed_order_tracker.h"

static ReportedOrder AsReported(const OrderData& order, int completedCount) {
  return {order.id,
          std::string(NameOf(order.orderType)),
          order.createdAt,
          order.isEventActive,
          order.itemObjectives,
          completedCount,
          order.difficultyScore};
}

void OrderReports::OrderActivated(const OrderData& order) {
  OrderEvents::OrderActivated(analytics_, AsReported(order, completed_.DeliveredOrderCount()));
  ads_.TrackEvent(GameGlobalSettings::ApplovinEventsSettings::EVENT_LEVEL_START);
}

void OrderReports::OrderCompleted(const OrderData& order) {
  // Read once, so that the milestone and the order's own report carry the same number.
  const int count = completed_.DeliveredOrderCount();
  // The setting divides, so it must not be 0.
  if (count % GameGlobalSettings::AnalyticsSettings::ORDERS_MILESTONE == 0) {
    OrderEvents::TotalOrdersCompleted(analytics_, count);
  }
  ads_.TrackEvent(GameGlobalSettings::ApplovinEventsSettings::EVENT_LEVEL_COMPLETE);
  OrderEvents::OrderCompleted(analytics_, AsReported(order, count));
  playtime_.RegisterOrderCompleted();
}

void OrderReports::OrdersGroupUnlocked(int groupId) {
  OrderEvents::OrdersGroupUnlocked(analytics_, groupId);
}
