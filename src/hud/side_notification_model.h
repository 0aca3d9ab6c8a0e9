#pragma once

#include <optional>
#include <string>

#include "base/enum_names.h"
#include "base/event.h"
#include "values/generic_reward_settings.h"

enum class EntryChangeType;

// What the tasks of an event ask for.
enum class SpecialTaskType {
  MergeAnyItems,
  MergeSpecificItems,
  CompleteOrders,
  HardCurrencyTransaction,
  SoftCurrencyTransaction
};

template <>
struct EnumNames<SpecialTaskType> {
  using enum SpecialTaskType;
  static constexpr EnumName all[] = {{"MergeAnyItems", MergeAnyItems},
                                     {"MergeSpecificItems", MergeSpecificItems},
                                     {"CompleteOrders", CompleteOrders},
                                     {"HardCurrencyTransaction", HardCurrencyTransaction},
                                     {"SoftCurrencyTransaction", SoftCurrencyTransaction}};
};

// Reports with the same one share a side card.
struct CardType {
  EventType eventType = EventType::Invalid;
  std::optional<SpecialTaskType> taskType;
  int id = 0;  // of the item or of the event's visuals

  auto operator<=>(const CardType&) const = default;
};

// The card shows "actual/total".
struct NotificationRewardPoints {
  int actualPointInReward = 0;
  int targetPointInReward = 0;
  int totalPointInReward = 0;
  int reward = 0;  // the id of its card

  bool operator==(const NotificationRewardPoints&) const = default;
};

// Here events tell of their progress, and a small card at the side of the screen shows it. Tasks
// have pictures of their own; whoever reports without one brings its card's picture.
class SideNotificationModel {
 public:
  void SendInProgressNotification(EventType event, std::optional<SpecialTaskType> task,
                                  const NotificationRewardPoints& points, std::string icon = {});
  void SendCompleteNotification(EventType event, std::optional<SpecialTaskType> task, int id,
                                std::string icon = {});
  void SendItemRequirementCompleteNotification(int itemId);

  // Whether such a change brings an item to a cell that is new to the player.
  static bool IsChangeANewItem(EntryChangeType change);

  Event<CardType> OnNotifyEventItemRequirementCompleted;
  Event<CardType, std::string> OnNotifyEventRewardCompleted;
  Event<CardType, NotificationRewardPoints, std::string> OnNotifyEventRewardIncrease;
};
