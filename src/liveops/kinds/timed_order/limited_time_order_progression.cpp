/*
 * Ties an event's progression to one timed order, so that it runs while the order exists and ends
 * when the order is paid or removed. Start looks the order up and subscribes to both outcomes, and
 * either of them leads to End. The report for analytics draws on the participation's settings, the
 * saved creation time and the order itself, which may be null by then.
 */
#include "liveops/kinds/timed_order/limited_time_order_progression.h"

#include "events/event_rewards.h"
#include "liveops/kind_rows.h"
#include "liveops/kinds/timed_order/limited_time_order_participation.h"
#include "orders/order_manager_model.h"
#include "orders/timed/timed_order_manager_model.h"
#include "toolkit/texts.h"

void LiveOpsLimitedTimeOrderProgressionModel::Start() {
  order_ = timedOrders_.TryGetTimedOrder(settings_.orderId);
  if (!order_) {
    // A missing order is a fault only before the event is in progress. Later it may simply have
    // run out, so the progression ends without a word.
    if (event_.liveOpsStatus < LiveOpsInstanceStatus::InProgress) {
      LogLiveOpsFault("There is no order {} for event {}.", settings_.orderId, event_.liveOpsId);
    }
    return End();
  }
  data_.orderCreatedAt = order_->Data().createdAt;
  subscriptions_ += orders_.OnOrderRewarded.Subscribe([this](const OrderPtr& paid, const auto&) {
    if (paid == order_) End();
  });
  subscriptions_ += order_->OnRemoved.Subscribe([this] { End(); });  // its time is up
}

void LiveOpsLimitedTimeOrderProgressionModel::End() {
  // The subscriptions go first, so that a removal which follows the payment can't end the
  // progression a second time.
  Stop();
  Complete();
  OnProgressionEnded.Raise();
}

AnalyticsParameters LiveOpsLimitedTimeOrderProgressionModel::GetLiveOpsEndedAnalyticsParams()
    const {
  const auto* participation =
      balance_.participationSettings.As<LiveOpsLimitedTimeOrderParticipationSettings>();
  if (!participation || participation->timedOrderSettings.id != settings_.orderId) {
    LogLiveOpsFault("Trying to send liveOpsEnded analytics, but received null orderModel.");
    return {};
  }
  const TimedOrderSettings& asked = participation->timedOrderSettings;
  std::string items;
  for (const int itemId : asked.itemObjectives) items += std::to_string(itemId) + ' ';
  AnalyticsParameters parameters = {
      {"order_items", items},
      {"order_rewards", DictionaryWithAmountToString(CreateRewardDictionary(asked.rewards))}};
  // A default date means that no creation time was saved, and then the parameter is left out.
  if (data_.orderCreatedAt != DateTime()) {
    const DateTime epoch(1970, 1, 1, 0, 0, 0, DateTimeKind::Utc);
    const int64_t ticks = (data_.orderCreatedAt - epoch).Ticks();
    parameters.Add("time_since_order_started", ticks / TimeSpan::kTicksPerSecond);
  }
  const TimeSpan left = order_ ? order_->TimeToEnd() : TimeSpan();
  parameters.Add("time_remaining", fmt::format("{}", left.TotalSeconds()));
  parameters.Add("was_delivered", order_ && order_->IsDelivered());
  return parameters;
}
