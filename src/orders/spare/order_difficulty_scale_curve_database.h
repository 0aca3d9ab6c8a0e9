#pragma once

#include "orders/choice/order_item_selection_rule.h"

// A second table of curves, for scaling how difficult orders are.
struct OrderDifficultyScaleCurveDatabase : TransformationCurves {
  static constexpr const char* kName = "OrderDifficultyScaleCurveDatabase";
};
