#pragma once

#include <vector>

#include "config/settings.h"

class IBoardItemSettingsProvider;
class OrderItemsInfoManager;
struct OrderInMaking;
struct OrderItemSelectorFilterRuleSettings;
struct OrderItemSelectorSettings;

// Takes out of a pick what the filter rules forbid.
class OrderItemSelectorFilter {
 public:
  OrderItemSelectorFilter(const ISettings<OrderItemSelectorSettings>& settings,
                          const IBoardItemSettingsProvider& catalog,
                          const OrderItemsInfoManager& info)
      : settings_(settings), catalog_(catalog), info_(info) {}

  // Without `unlockedItemsOnly` all levels are open, and where nothing is left, all options are.
  std::vector<int> FilterByRules(const std::vector<int>& options, const OrderInMaking& order,
                                 bool unlockedItemsOnly) const;

 private:
  bool Passes(int itemId, const OrderItemSelectorFilterRuleSettings& rule,
              const OrderInMaking& order, bool unlockedItemsOnly) const;
  bool FitsSources(int itemId, const OrderInMaking& order, int mostSources) const;

  const ISettings<OrderItemSelectorSettings>& settings_;
  const IBoardItemSettingsProvider& catalog_;
  const OrderItemsInfoManager& info_;
};
