#include "analytics/item_events.h"

#include <string>
#include <utility>

#include "analytics/analytics.h"

static void SendItemEvent(IAnalyticsManager& analytics, const char* name,
                          AnalyticsParameters parameters) {
  analytics.SendEvent(name, Sinks::Firebase, std::move(parameters));
}

void ItemEvents::GeneratedItem(IAnalyticsManager& analytics, int itemId) {
  analytics.SendEvent("generated_item", Sinks::Firebase, [=](const PlayStatistics& statistics) {
    return AnalyticsParameters{{"generated_item_id", itemId},
                               {"highest_quest_id", statistics.HighestQuestId()}};
  });
}

void ItemEvents::SourceRefresh(IAnalyticsManager& analytics, int itemId, int price,
                               DynamicCostType costType) {
  SendItemEvent(
      analytics, "source_refresh",
      {{"item_id", itemId}, {"hc_paid", price}, {"cost_type", std::string(NameOf(costType))}});
}

void ItemEvents::ChestSpeedUp(IAnalyticsManager& analytics, int itemId, int price,
                              int secondsLeft) {
  SendItemEvent(analytics, "chest_accelerate",
                {{"item_id", itemId}, {"hc_paid", price}, {"open_wait_time", secondsLeft}});
}

void ItemEvents::CollectibleItemCollected(IAnalyticsManager& analytics, int itemId) {
  SendItemEvent(analytics, "collected_reward", {{"item_id", itemId}});
}

void ItemEvents::BackpackStore(IAnalyticsManager& analytics, int itemId) {
  SendItemEvent(analytics, "backpack_store", {{"item_id", itemId}});
}

void ItemEvents::InventorySlotBuy(IAnalyticsManager& analytics, int slotsBefore) {
  SendItemEvent(analytics, "inventory_slot_buy", {{"inventory_slot", slotsBefore}});
}

void ItemEvents::InventorySlotBuy(IAnalyticsManager& analytics, int completedQuests, int slot) {
  SendItemEvent(analytics, "inventory_slot_buy",
                {{"completed_quest", completedQuests}, {"inventory_slot", slot}});
}

void ItemEvents::InventoryStore(IAnalyticsManager& analytics, int itemId, int completedQuests,
                                int slot) {
  SendItemEvent(
      analytics, "inventory_store",
      {{"item_id", itemId}, {"completed_quest", completedQuests}, {"inventory_slot", slot}});
}

void ItemEvents::InventoryTake(IAnalyticsManager& analytics, int itemId, int completedQuests,
                               int slot) {
  SendItemEvent(
      analytics, "inventory_take",
      {{"item_id", itemId}, {"completed_quest", completedQuests}, {"inventory_slot", slot}});
}

void ItemEvents::CobwebItemUnlock(IAnalyticsManager& analytics, int itemId, CurrencyType currency,
                                  int amount) {
  analytics.SendEvent("cobweb_item_unlock", Sinks::Firebase, [=](const PlayStatistics& statistics) {
    return AnalyticsParameters{{"item_id", itemId},
                               {"highest_quest_id", statistics.HighestQuestId()},
                               {"currency_used", std::string(NameOf(currency))},
                               {"cost", amount}};
  });
}

void ItemEvents::BubbleSpawn(IAnalyticsManager& analytics, int itemId) {
  SendItemEvent(analytics, "bubble_spawn", {{"item_id", itemId}});
}

void ItemEvents::BubblePurchase(IAnalyticsManager& analytics, int itemId, CurrencyType currency,
                                int amount) {
  SendItemEvent(
      analytics, "bubble_purchase",
      {{"item_id", itemId}, {"currency_used", std::string(NameOf(currency))}, {"cost", amount}});
}

void ItemEvents::BubbleExpired(IAnalyticsManager& analytics, int itemId, CurrencyType currency,
                               int amount) {
  SendItemEvent(
      analytics, "bubble_expire",
      {{"item_id", itemId}, {"currency_type", std::string(NameOf(currency))}, {"hc_cost", amount}});
}
