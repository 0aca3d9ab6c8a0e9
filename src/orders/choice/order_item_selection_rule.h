#pragma once

#include <string>
#include <vector>

#include "orders/choice/order_item_selection_rule_settings.h"
#include "platform/engine/motion/easing.h"

struct TransformationCurve {
  std::string name = {};
  std::string curve = {};  // its keys, "0: 0.25; 1: 1"

  static constexpr auto fields = Fields(Field{"name", &TransformationCurve::name},
                                        Field{"curve", &TransformationCurve::curve});
};

struct OrderItemSelectionRuleTransformationCurveDatabase {
  std::vector<TransformationCurve> curves = {};  // the first answers for a name that is missing

  Curve GetCurveByName(const std::string& name) const;

  static constexpr const char* kName = "OrderItemSelectionRuleTransformationCurveDatabase";
  static constexpr auto fields =
      Fields(Field{"curves", &OrderItemSelectionRuleTransformationCurveDatabase::curves});
};

// Turns one measure of an item into a factor of its score.
class OrderItemSelectionRule {
 public:
  OrderItemSelectionRule(const OrderItemSelectionRuleSettings& settings,
                         const OrderItemSelectionRuleTransformationCurveDatabase& curves)
      : settings_(settings), curve_(curves.GetCurveByName(settings.transformationType)) {}

  OrderItemSelectionRuleDomainType DomainType() const { return settings_.domainType; }
  float ApplyTransformation(float measure) const;

 private:
  OrderItemSelectionRuleSettings settings_;
  Curve curve_;
};
