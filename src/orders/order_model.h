#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/event.h"
#include "base/geometry.h"
#include "base/ordered_map.h"
#include "orders/order_data.h"
#include "orders/order_settings.h"

class ItemOrderTracker;

// How many pieces of one item an order asks for, and how many the player has; maybe more.
struct ObjectiveProgressEntry {
  int current = 0;
  int objective = 0;

  bool IsComplete() const { return current >= objective; }
  bool operator==(const ObjectiveProgressEntry&) const = default;
};

// A chest that an event puts on an order.
struct OrderChestRewardSettings {
  int tier = 0;
  GenericRewardSettings chosenReward;
  std::vector<GenericRewardSettings> possibleRewards;
};

// What running events add to an order. None of it is saved.
struct OrderExtras {
  std::vector<GenericRewardSettings> bonusRewards;
  std::vector<OrderChestRewardSettings> chestRewards;
  std::vector<GenericRewardSettings> collectionEventRewards;
  std::optional<GenericRewardSettings> boardEventReward;  // paid by its event, not by the order
  int boardEventVisualsId = 0;
};

// One order in play.
class IOrderModel {
 public:
  virtual ~IOrderModel() = default;

  virtual const OrderData& Data() const = 0;
  virtual OrderInstanceId InstanceId() const = 0;
  int Id() const { return Data().id; }
  OrderType Type() const { return Data().orderType; }
  const std::string& CharacterId() const { return Data().characterId; }
  virtual std::optional<std::string> CharacterReactionId() const = 0;

  const std::vector<int>& ItemObjectives() const { return Data().itemObjectives; }
  int GreatestLevelItemObjective() const;
  virtual const OrderedMap<int, ObjectiveProgressEntry>& Progress() const = 0;  // by item
  bool IsProgressComplete() const;
  float ProgressRatio() const;                // complete entries of all
  OrderedMap<int, int> MissingItems() const;  // how many of each
  virtual bool IsDelivered() const = 0;       // and paid; it only waits to be taken off the bar

  virtual const std::vector<GenericRewardSettings>& Rewards() const = 0;
  const OrderExtras& Extras() const { return extras_; }
  std::vector<GenericRewardSettings> Payout() const;  // with the extras

  bool wasPreviouslyCompleted = false;  // its card has shown it ready; cleared when it is no longer
  Vec2 lastCompletedOrderPosition = {};  // of its card, when the player delivered it

  Event<> OnRemoved;

 protected:
  OrderExtras extras_;
};

// Cards and lessons may keep an order after it has left the bar.
using OrderPtr = std::shared_ptr<IOrderModel>;

class OrderModel : public IOrderModel {
 public:
  OrderModel(OrderInstanceId instanceId, OrderRecord record, OrderSettings settings,
             std::unique_ptr<ItemOrderTracker> tracker);
  ~OrderModel() override;

  const OrderData& Data() const override { return data_; }
  OrderInstanceId InstanceId() const override { return instanceId_; }
  std::optional<std::string> CharacterReactionId() const override;
  const OrderedMap<int, ObjectiveProgressEntry>& Progress() const override;
  bool IsDelivered() const override { return isDelivered_; }
  const std::vector<GenericRewardSettings>& Rewards() const override { return settings_.rewards; }

  ItemOrderTracker& Tracker() { return *tracker_; }
  void SetDelivered(bool isDelivered) { isDelivered_ = isDelivered; }
  // What running events offer now, in place of what they offered before.
  void TakeExtras(OrderExtras offered, bool isEventActive);
  void ReplacePortraitWithFallback(std::string characterId);

  // Its record lies in the save while the order is open, and with the model before and after.
  void LendRecordTo(OrderRecords& saved);
  void TakeRecordBackFrom(OrderRecords& saved);

 protected:
  // A kind of order may refuse some of it, and add its own.
  virtual OrderExtras Accept(OrderExtras offered) const { return offered; }

 private:
  const OrderInstanceId instanceId_;
  OrderRecord ownRecord_;  // absent while it is lent
  OrderData& data_;
  const OrderSettings settings_;
  const std::unique_ptr<ItemOrderTracker> tracker_;
  bool isDelivered_ = false;
};
