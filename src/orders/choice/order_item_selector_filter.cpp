/*
 * Removes the options that an enabled filter rule forbids, given the picks of the order so far and
 * the orders that exist. An item has to pass all of those rules. The caller chooses between a
 * strict pass, which may end empty, and a lenient one, which ignores the gradual unlock and
 * answers with the unfiltered options rather than with nothing.
 */
#include "orders/choice/order_item_selector_filter.h"

#include <set>

#include "base/log.h"
#include "catalog/board_item_settings_provider.h"
#include "orders/choice/order_item_selector_settings.h"
#include "orders/choice/order_items_info_manager.h"

std::vector<int> OrderItemSelectorFilter::FilterByRules(const std::vector<int>& options,
                                                        const OrderInMaking& order,
                                                        bool unlockedItemsOnly) const {
  const auto settings = settings_.Value();
  // A copy, because the fallback below needs the options as they came.
  std::vector<int> left = options;
  for (const OrderItemSelectorFilterRuleSettings& rule : settings->filterRules) {
    if (!rule.isEnabled) continue;
    std::erase_if(left,
                  [&](int itemId) { return !Passes(itemId, rule, order, unlockedItemsOnly); });
  }
  if (!left.empty() || unlockedItemsOnly) return left;

  LogInfo(
      "<color=#56CCF2>Orders: filters removed all valid options. Falling back to valid "
      "options.</color>");
  return options;
}

bool OrderItemSelectorFilter::Passes(int itemId, const OrderItemSelectorFilterRuleSettings& rule,
                                     const OrderInMaking& order, bool unlockedItemsOnly) const {
  using enum OrderItemSelectorFilterRuleType;
  switch (rule.type.value_or(Invalid)) {
    case MaxDistinctSourcesPerOrder:
      return FitsSources(itemId, order, rule.maxDistinctSources);
    case GradualUnlock:
      return !unlockedItemsOnly || info_.IsOrderItemUnlocked(itemId, rule);
    case MaxItemRepetitionsInAllOrders:
      // The candidate itself is not counted yet, hence the strict comparison: with a maximum of 3,
      // two in all orders and one picked, 3 < 3 refuses another.
      return order.inAllOrders.OfItem(itemId) + order.picked.OfItem(itemId) <
             rule.maxItemRepetitions;
    case Invalid:
      break;  // refused when the settings are read
  }
  return true;
}

bool OrderItemSelectorFilter::FitsSources(int itemId, const OrderInMaking& order,
                                          int mostSources) const {
  std::set<int> sources;
  for (const int picked : order.picked.items) {
    if (const ItemRecord item = catalog_.Find(picked)) sources.insert(item->mainSourceCategoryId);
  }
  // The first pick passes whatever the limit is. Later ones may bring a new source only while the
  // order has fewer than the limit.
  if (order.picked.items.empty() || std::ssize(sources) < mostSources) return true;
  const ItemRecord item = catalog_.Find(itemId);
  // At the limit only a source already in the order will do, and an item that the catalog does not
  // know is refused.
  return item && sources.contains(item->mainSourceCategoryId);
}
