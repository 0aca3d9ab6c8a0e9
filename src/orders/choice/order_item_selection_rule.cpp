/*
 * Finds response curves by name and applies them to measures. A rule gets its curve once, when it
 * is built, and afterwards only maps numbers through it.
 */
#include "orders/choice/order_item_selection_rule.h"

#include <algorithm>

#include "orders/order_errors.h"

bool TransformationCurves::TryGetCurveByName(std::string_view name,
                                             TransformationCurve& curve) const {
  const auto found = std::ranges::find(curves, name, &TransformationCurve::name);
  // The list must not be empty: at(0) throws std::out_of_range then.
  curve = found == curves.end() ? curves.at(0) : *found;
  return found != curves.end();
}

Curve OrderItemSelectionRuleTransformationCurveDatabase::GetCurveByName(
    const std::string& name) const {
  TransformationCurve found;
  if (!TryGetCurveByName(name, found)) {
    LogOrderFault("Could not find a curve with the name of {0} in the {1}. Using {2} instead.",
                  name, kName, found.name);
  }
  return Curve(found.curve);
}

float OrderItemSelectionRule::ApplyTransformation(float measure) const {
  const float zero = settings_.zeroMapping;
  const float one = settings_.oneMapping;
  const float within = std::clamp(measure, std::min(zero, one), std::max(zero, one));
  // Also works for a falling mapping: with zero 10 and one 2, a measure of 4 gives (10 - 4) / (10
  // - 2) = 0.75.
  return curve_.At((zero - within) / (zero - one));
}
