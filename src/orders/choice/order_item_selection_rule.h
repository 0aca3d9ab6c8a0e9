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

// Response curves by name.
struct TransformationCurves {
  std::vector<TransformationCurve> curves = {};

  // False: there is none of that name, and the first one answers.
  bool TryGetCurveByName(std::string_view name, TransformationCurve& curve) const;

  static constexpr auto fields = Fields(Field{"curves", &TransformationCurves::curves});
};

struct OrderItemSelectionRuleTransformationCurveDatabase : TransformationCurves {
  static constexpr const char* kName = "OrderItemSelectionRuleTransformationCurveDatabase";

  Curve GetCurveByName(const std::string& name) const;  // logs a name that is missing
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
