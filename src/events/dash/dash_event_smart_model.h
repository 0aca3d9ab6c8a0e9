#pragma once

#include <memory>
#include <optional>

#include "config/settings.h"
#include "economy/smart_rewards/live_ops_smart_model.h"
#include "events/dash/dash_event_settings.h"
#include "orders/order_event_manager_model.h"

// For as long as it lives, orders pay collectibles of the event, and its own rewards are offered in
// place of smart ones.
class DashEventSmartModel {
 public:
  DashEventSmartModel(int eventUid, const DashEventBalanceSettings& balance,
                      const ISettings<EventOrderCollectibleSettings>& collectibles,
                      OrderEventManagerModel& orders, const LiveOpsSmartModelFactory& smartRewards);

 private:
  std::optional<GenericRewardSettings> RewardFor(const OrderData& order) const;

  const int family_;
  const ISettings<EventOrderCollectibleSettings>& collectibles_;
  OrderEventHold orders_;
  std::unique_ptr<LiveOpsSmartModel> smartRewards_;
};
