/*
 * Declares the settings and the participation that hands a timed order to the order manager. Start
 * does so when the event is not yet in progress, or when the manager still knows an order with
 * this id; otherwise it does nothing.
 */
#pragma once

#include "liveops/live_op.h"
#include "liveops/settings/live_ops_settings.h"
#include "orders/timed/timed_order_settings.h"

class TimedOrderManagerModel;

struct LiveOpsLimitedTimeOrderParticipationSettings : BaseLiveOpsParticipationSettings {
  TimedOrderSettings timedOrderSettings = {};

  bool operator==(const LiveOpsLimitedTimeOrderParticipationSettings&) const = default;
  static constexpr auto fields =
      Fields(BaseLiveOpsParticipationSettings::fields,
             Field{"timedOrderSettings",
                   &LiveOpsLimitedTimeOrderParticipationSettings::timedOrderSettings});
};

// Puts the order on the bar when the player joins.
class LiveOpsLimitedTimeOrderParticipationModel : public BaseLiveOpsParticipationModel {
 public:
  LiveOpsLimitedTimeOrderParticipationModel(
      const LiveOpsLimitedTimeOrderParticipationSettings& settings, const LiveOpsData& event,
      const LiveOpsBalanceSettings& balance, TimedOrderManagerModel& orders)
      : order_(settings.timedOrderSettings), event_(event), balance_(balance), orders_(orders) {}

  void Start() override;
  void Stop() override {}  // the order has a clock of its own

 private:
  // Refers into the settings passed to the constructor, so those must outlive the participation.
  const TimedOrderSettings& order_;
  // Its status tells Start whether the player is joining now or coming back.
  const LiveOpsData& event_;
  const LiveOpsBalanceSettings& balance_;
  TimedOrderManagerModel& orders_;
};
