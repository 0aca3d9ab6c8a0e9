/*
 * Finds the open order that a tapped item belongs to and announces it, preferring one that is
 * ready. True means that an order was announced and the tap is used up.
 */
#include "orders/quest_item_selection_manager_model.h"

#include "board/cells/board_entry_model.h"
#include "orders/open_orders.h"

bool QuestItemSelectionManagerModel::TryAccessQuest(const BoardEntryModel& entry) {
  if (!isFeatureEnabled || !entry.HasItem()) return false;
  OrderPtr first;
  OrderPtr firstReady;
  for (const auto& order : orders_.list) {
    if (order->IsDelivered() || !order->Progress().Contains(entry.Item()->Id())) continue;
    if (!first) first = order;
    if (!firstReady && order->IsProgressComplete()) firstReady = order;
  }
  if (!first) return false;
  // Asked only after an order was found, so tapping an unwanted item during the animation brings
  // no message.
  if (isInQuestFinishAnimation) {
    OnInvalidInputTriggered.Raise(ToastNotificationType::QuestAnimationBlockDoubleClick);
    return false;
  }
  if (firstReady) {
    OnHighPriorityQuestClicked.Raise(firstReady);
  } else {
    OnLowPriorityQuestClicked.Raise(first);
  }
  return true;
}
