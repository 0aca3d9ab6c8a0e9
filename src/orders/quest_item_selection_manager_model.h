#pragma once

#include "base/event.h"
#include "orders/order_model.h"
#include "ui/toast_notification_type.h"

class BoardEntryModel;
struct OpenOrders;

// Answers the second tap on an item that an order asks for, so that nothing else is done with it.
class QuestItemSelectionManagerModel {
 public:
  explicit QuestItemSelectionManagerModel(const OpenOrders& orders) : orders_(orders) {}

  bool TryAccessQuest(const BoardEntryModel& entry);

  bool isFeatureEnabled = true;
  bool isInQuestFinishAnimation = false;

  Event<ToastNotificationType> OnInvalidInputTriggered;
  Event<OrderPtr> OnHighPriorityQuestClicked;  // the first that is ready
  Event<OrderPtr> OnLowPriorityQuestClicked;   // else the first of all

 private:
  const OpenOrders& orders_;
};
