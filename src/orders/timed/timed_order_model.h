#pragma once

#include "economy/smart_rewards/smart_reward_settings.h"
#include "orders/order_model.h"
#include "orders/timed/timed_order_data.h"

class IDateTimeProvider;
class LiveOpsRewardResolver;

// An order with a clock. When its time is up it leaves the bar unpaid.
class TimedOrderModel : public OrderModel {
 public:
  // `data` is what lies in `record`. Both kinds of rewards are those that the game has.
  TimedOrderModel(OrderInstanceId instanceId, OrderRecord record, TimedOrderData& data,
                  OrderSettings settings, std::vector<GenericRewardSettings> bonusRewards,
                  std::unique_ptr<ItemOrderTracker> tracker, const IDateTimeProvider& clock,
                  const LiveOpsRewardResolver& resolver);

  TimeSpan TimeToEnd() const;  // never below zero
  bool HasTimedOut() const { return TimeToEnd() == TimeSpan(); }
  // Begins with the first call. It never has more left than its duration, wherever the calendar
  // stood when it began.
  void KeepTime();

  // Whom it asks for its smart rewards; without it, those whom everybody asks.
  void Setup(std::optional<LiveOpsSmartRewardConsumerSettings> consumer) {
    consumer_ = std::move(consumer);
  }

  Event<> OnTimerUpdated;  // every half second while it is open

 protected:
  OrderExtras Accept(OrderExtras offered) const override;

 private:
  TimedOrderData& data_;
  const std::vector<GenericRewardSettings> bonusRewards_;
  const IDateTimeProvider& clock_;
  const LiveOpsRewardResolver& resolver_;
  std::optional<LiveOpsSmartRewardConsumerSettings> consumer_;
};

using TimedOrderPtr = std::shared_ptr<TimedOrderModel>;
