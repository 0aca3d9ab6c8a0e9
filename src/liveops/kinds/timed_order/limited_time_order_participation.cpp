#include "liveops/kinds/timed_order/limited_time_order_participation.h"

#include "orders/timed/timed_order_manager_model.h"

// After a restart the order is there, or it is over: there is no second one.
void LiveOpsLimitedTimeOrderParticipationModel::Start() {
  const bool isJoining = event_.liveOpsStatus < LiveOpsInstanceStatus::InProgress;
  if (!isJoining && !orders_.TryGetTimedOrder(order_.id)) return;
  orders_.TryCreateTimedOrder(order_, balance_.smartConsumerSettings);
}
