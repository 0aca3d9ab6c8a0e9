#pragma once

#include "liveops/live_op.h"
#include "liveops/settings/live_ops_settings.h"
#include "orders/timed/timed_order_model.h"

class IOrderManagerModel;
class TimedOrderManagerModel;

struct LiveOpsLimitedTimeOrderProgressionSettings : BaseLiveOpsProgressionSettings {
  int orderId = {};  // that of the order which the participation brings

  bool operator==(const LiveOpsLimitedTimeOrderProgressionSettings&) const = default;
  static constexpr auto fields =
      Fields(BaseLiveOpsProgressionSettings::fields,
             Field{"orderId", &LiveOpsLimitedTimeOrderProgressionSettings::orderId});
};

struct LiveOpsLimitedTimeOrderProgressionData : ILiveOpsProgressionData {
  bool hasShownOrder = {};       // nothing sets it; it stays as it was saved
  DateTime orderCreatedAt = {};  // for the report: by then the order may have gone

  bool operator==(const LiveOpsLimitedTimeOrderProgressionData&) const = default;
  using Self = LiveOpsLimitedTimeOrderProgressionData;
  static constexpr auto fields =
      Fields(ILiveOpsProgressionData::fields, Field{"hasShownOrder", &Self::hasShownOrder},
             Field{"orderCreatedAt", &Self::orderCreatedAt});
};

// The event lasts as long as its order, whatever the calendar says. It ends with the payment, so
// that no restart finds it without one.
class LiveOpsLimitedTimeOrderProgressionModel : public BaseLiveOpsProgressionModel {
 public:
  LiveOpsLimitedTimeOrderProgressionModel(
      const LiveOpsLimitedTimeOrderProgressionSettings& settings,
      LiveOpsLimitedTimeOrderProgressionData& data, const LiveOpsData& event,
      const LiveOpsBalanceSettings& balance, const TimedOrderManagerModel& timedOrders,
      const IOrderManagerModel& orders)
      : BaseLiveOpsProgressionModel(data),
        settings_(settings),
        data_(data),
        event_(event),
        balance_(balance),
        timedOrders_(timedOrders),
        orders_(orders) {}

  const TimedOrderPtr& Order() const { return order_; }  // null before he has joined

  void Start() override;
  void Stop() override { subscriptions_.Drop(); }

  AnalyticsParameters GetLiveOpsEndedAnalyticsParams() const override;

 private:
  void End();

  const LiveOpsLimitedTimeOrderProgressionSettings& settings_;
  LiveOpsLimitedTimeOrderProgressionData& data_;
  const LiveOpsData& event_;
  const LiveOpsBalanceSettings& balance_;
  const TimedOrderManagerModel& timedOrders_;
  const IOrderManagerModel& orders_;
  TimedOrderPtr order_;  // null: its time was up while the game was closed
  Subscriptions subscriptions_;
};
