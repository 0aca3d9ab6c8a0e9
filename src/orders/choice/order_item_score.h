#pragma once

#include <vector>

#include "base/ordered_map.h"
#include "orders/choice/order_item_selector_settings.h"

// How well an item suits an order, and what each rule made of it.
struct OrderItemScore {
  struct RuleScore {
    float domain = 0;
    float utility = 0;
  };

  float finalScore = 1;
  std::vector<RuleScore> breakdown;  // in the order of the segment's rules
  OrderedMap<OrderItemSelectionLegacyRuleType, float> legacyBreakdown;
};
