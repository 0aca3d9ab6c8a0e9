/*
 * Sorts the bar by a rank that is a tuple, compared field by field, so a later field matters only
 * when the earlier ones are equal. The sort is stable: orders of equal rank keep their places.
 */
#include "orders/supply/order_sorting.h"

#include <algorithm>
#include <tuple>

#include "orders/open_orders.h"

// An order that pays no currency ranks below all that do.
static std::optional<CurrencyRewardSettings> FirstCurrencyOf(const IOrderModel& order) {
  for (const GenericRewardSettings& reward : order.Rewards()) {
    if (reward.currencyReward) return reward.currencyReward;
  }
  return {};
}

// The higher stands further left.
static auto RankInBar(const IOrderModel& order, bool comparesPartialProgress) {
  // Without partial progress this is 1 or 0, so 90% done ranks like 10%.
  const float progress = comparesPartialProgress ? order.ProgressRatio()
                                                 : static_cast<float>(order.IsProgressComplete());
  // Section and age are negated, because the lower of each has to rank higher.
  return std::tuple(progress, GetSortingPriority(order.Type()),
                    -static_cast<int>(order.Data().Section()), FirstCurrencyOf(order),
                    -order.Data().createdAt.Ticks());
}

void SortOrders(OpenOrders& orders, bool comparesPartialProgress) {
  std::stable_sort(orders.list.begin(), orders.list.end(), [&](const auto& a, const auto& b) {
    return RankInBar(*a, comparesPartialProgress) > RankInBar(*b, comparesPartialProgress);
  });
}
