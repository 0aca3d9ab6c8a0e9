/*
 * Turns reports of progress into events for the side cards. Nothing is stored or filtered here:
 * each report is packed with its card type and raised at once.
 */
#include "hud/side_notification_model.h"

#include <algorithm>
#include <utility>

#include "board/new_item_changes.h"

void SideNotificationModel::SendInProgressNotification(EventType event,
                                                       std::optional<SpecialTaskType> task,
                                                       const NotificationRewardPoints& points,
                                                       std::string icon) {
  // The card type takes the reward's id and not the points, so a report of 3 points and then one
  // of 5 for the same reward update one card.
  OnNotifyEventRewardIncrease.Raise({event, task, points.reward}, points, std::move(icon));
}

void SideNotificationModel::SendCompleteNotification(EventType event,
                                                     std::optional<SpecialTaskType> task, int id,
                                                     std::string icon) {
  OnNotifyEventRewardCompleted.Raise({event, task, id}, std::move(icon));
}

void SideNotificationModel::SendItemRequirementCompleteNotification(int itemId) {
  OnNotifyEventItemRequirementCompleted.Raise({EventType::ZidezadePass, std::nullopt, itemId});
}

bool SideNotificationModel::IsChangeANewItem(EntryChangeType change) {
  // A kind of change counts as new only if it is in the list.
  return std::ranges::count(kNewItemChanges, change) > 0;
}
