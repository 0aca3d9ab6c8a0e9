#include "orders/choice/order_item_selection_rule.h"

#include <algorithm>

#include "orders/order_errors.h"

Curve OrderItemSelectionRuleTransformationCurveDatabase::GetCurveByName(
    const std::string& name) const {
  for (const TransformationCurve& each : curves) {
    if (each.name == name) return Curve(each.curve);
  }
  const TransformationCurve& first = curves.at(0);
  LogOrderFault("Could not find a curve with the name of {0} in the {1}. Using {2} instead.", name,
                kName, first.name);
  return Curve(first.curve);
}

float OrderItemSelectionRule::ApplyTransformation(float measure) const {
  const float zero = settings_.zeroMapping;
  const float one = settings_.oneMapping;
  const float within = std::clamp(measure, std::min(zero, one), std::max(zero, one));
  return curve_.At((zero - within) / (zero - one));
}
