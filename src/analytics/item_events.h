#pragma once

#include "values/currency_type.h"

class IAnalyticsManager;

// What is reported of generators, luggage, bubbles, cobwebs, bags and storage.
struct ItemEvents {
  static void GeneratedItem(IAnalyticsManager& analytics, int itemId);
  static void SourceRefresh(IAnalyticsManager& analytics, int itemId, int price,
                            DynamicCostType costType);
  static void ChestSpeedUp(IAnalyticsManager& analytics, int itemId, int price, int secondsLeft);
  static void CollectibleItemCollected(IAnalyticsManager& analytics, int itemId);
  static void BackpackStore(IAnalyticsManager& analytics, int itemId);
  static void InventorySlotBuy(IAnalyticsManager& analytics, int slotsBefore);
  static void InventorySlotBuy(IAnalyticsManager& analytics, int completedQuests, int slot);
  static void InventoryStore(IAnalyticsManager& analytics, int itemId, int completedQuests,
                             int slot);
  static void InventoryTake(IAnalyticsManager& analytics, int itemId, int completedQuests,
                            int slot);

  static void CobwebItemUnlock(IAnalyticsManager& analytics, int itemId, CurrencyType currency,
                               int amount);
  static void BubbleSpawn(IAnalyticsManager& analytics, int itemId);
  static void BubblePurchase(IAnalyticsManager& analytics, int itemId, CurrencyType currency,
                             int amount);
  static void BubbleExpired(IAnalyticsManager& analytics, int itemId, CurrencyType currency,
                            int amount);
};
