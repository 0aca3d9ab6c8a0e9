#pragma once

#include "values/currency_type.h"

class IAnalyticsManager;

// What is reported of the treasure: what it offers, what the player takes, and how it ends.
struct TreasureEvents {
  static void TreasureChanceOrderItemOffered(IAnalyticsManager& analytics, int itemId, int boardId);
  static void TreasureChanceSourceItemOffered(IAnalyticsManager& analytics, int itemId,
                                              int boardId);
  static void TreasureChanceHCOffered(IAnalyticsManager& analytics, int boardId);

  static void RandomTreasureOrderItemAwarded(IAnalyticsManager& analytics, int itemId,
                                             DynamicCostType costType, CurrencyType currency,
                                             int boardId);
  static void RandomTreasureSourceItemAwarded(IAnalyticsManager& analytics, int boardId);
  static void RandomTreasureHCAwarded(IAnalyticsManager& analytics, int boardId);

  static void RandomTreasureDismiss(IAnalyticsManager& analytics, int boardId);
  static void RandomTreasureGotAll(IAnalyticsManager& analytics, int boardId);

  // Without a board they tell how far the player has come.
  static void RandomTreasureDismiss(IAnalyticsManager& analytics);
  static void RandomTreasureGotAll(IAnalyticsManager& analytics);
};
