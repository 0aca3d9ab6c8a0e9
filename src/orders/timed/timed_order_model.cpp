/*
 * Measures the time an order has left and settles which extras it takes. The end is a date in the
 * saved record, so time runs on while the game is closed. Accept joins the order's own bonus, the
 * offers of other events and the resolved smart rewards, as the settings allow.
 */
#include "orders/timed/timed_order_model.h"

#include <algorithm>

#include "economy/smart_rewards/reward_resolver.h"
#include "orders/item_order_tracker.h"
#include "toolkit/clocks.h"

TimedOrderModel::TimedOrderModel(OrderInstanceId instanceId, OrderRecord record,
                                 TimedOrderData& data, OrderSettings settings,
                                 std::vector<GenericRewardSettings> bonusRewards,
                                 std::unique_ptr<ItemOrderTracker> tracker,
                                 const IDateTimeProvider& clock,
                                 const LiveOpsRewardResolver& resolver)
    : OrderModel(instanceId, std::move(record), std::move(settings), std::move(tracker)),
      data_(data),
      bonusRewards_(std::move(bonusRewards)),
      clock_(clock),
      resolver_(resolver) {}

TimeSpan TimedOrderModel::TimeToEnd() const {
  // HasTimedOut compares with zero exactly, so a late check depends on this floor.
  return std::max(TimeSpan(), data_.endTime - clock_.UtcNow());
}

void TimedOrderModel::KeepTime() {
  const DateTime latestEnd = clock_.UtcNow() + data_.settings.Duration();
  // With a duration of one hour, an end three hours ahead becomes one hour from now, and one 40
  // minutes ahead stays. Later calls can bring the end nearer but never put it off.
  if (data_.endTime == DateTime() || data_.endTime > latestEnd) data_.endTime = latestEnd;
}

OrderExtras TimedOrderModel::Accept(OrderExtras offered) const {
  const TimedOrderSettings& settings = data_.settings;
  std::vector<GenericRewardSettings> bonus = bonusRewards_;
  // Without this switch the bonus offered by others is lost, since the list built here replaces
  // theirs below.
  if (settings.isBonusRewardOverwritable) {
    bonus.insert(bonus.end(), offered.bonusRewards.begin(), offered.bonusRewards.end());
  }
  std::vector<GenericRewardSettings> smart;
  // Smart rewards stand among the order's ordinary rewards as placeholders; what the resolver
  // makes of them is added to the bonus.
  for (const GenericRewardSettings& reward : Rewards()) {
    const auto& liveOps = reward.genericLiveOpsReward;
    if (liveOps && liveOps->smartReward) smart.push_back(reward);
  }
  smart = resolver_.ResolveRewards(smart, {}, consumer_);
  bonus.insert(bonus.end(), smart.begin(), smart.end());

  offered.bonusRewards = std::move(bonus);
  if (settings.ignoreNonSmartPacks) offered.collectionEventRewards.clear();
  return offered;
}
