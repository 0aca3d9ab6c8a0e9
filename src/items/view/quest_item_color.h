#pragma once

#include "progress/order_needs.h"

// How an item is marked for the orders, on the board and in the storage.
enum class QuestItemColor { None, PartialItemQuest, CompleteItemQuest };

inline QuestItemColor QuestItemColorOf(int itemId, const IOrderNeeds& orders) {
  if (orders.IsCompleteOrderItem(itemId)) return QuestItemColor::CompleteItemQuest;
  return orders.IsPartialOrderItem(itemId) ? QuestItemColor::PartialItemQuest
                                           : QuestItemColor::None;
}
