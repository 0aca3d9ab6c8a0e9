/*
 * Declares the order events and the plain record that carries one order's values to them.
 */
#pragma once

#include <string>
#include <vector>

#include "base/date_time.h"

class IAnalyticsManager;

struct ReportedOrder {
  int id = 0;
  std::string type;
  DateTime receivedAt;
  bool isEventActive = false;
  std::vector<int> objectives;
  int totalOrdersCompleted = 0;
  // Sent as text, rounded to a whole number; a value that is not finite goes out as "NaN".
  float difficulty = 0;
};

// What is reported of orders.
struct OrderEvents {
  static void OrderActivated(IAnalyticsManager& analytics, const ReportedOrder& order);
  static void OrderCompleted(IAnalyticsManager& analytics, const ReportedOrder& order);
  static void TotalOrdersCompleted(IAnalyticsManager& analytics, int count);
  static void OrdersGroupUnlocked(IAnalyticsManager& analytics, int groupId);
};
