/*
 * Decides whether a number meets conditions from settings. EvaluateGroup runs Evaluate on its
 * comparisons and joins the answers; equality, both in conditions and between settings, goes
 * through AreClose.
 */
#include "toolkit/comparisons.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "base/error.h"
#include "base/log.h"

namespace {
// The tolerance is a millionth of the larger number: about 0.001 at 1000, so 1000.001 is close and
// 1000.01 is not. The denormal floor keeps it above zero, without which 0 and 0 would fail the
// strict comparison. NaN is close to nothing.
bool AreClose(float a, float b) {
  const float tolerance = std::max(0.000001f * std::max(std::abs(a), std::abs(b)),
                                   8 * std::numeric_limits<float>::denorm_min());
  return std::abs(b - a) < tolerance;
}

template <NamedEnum E>
std::string NameOrNumber(E value) {
  const std::string_view name = NameOf(value);
  return name.empty() ? std::to_string(static_cast<int>(value)) : std::string(name);
}
}  // namespace

bool ComparisonSettings::operator==(const ComparisonSettings& other) const {
  return AreClose(value, other.value) && type == other.type;
}

bool ComparisonEvaluator::Evaluate(const ComparisonSettings* settings, float value) const {
  if (!settings) {
    LogError("ComparisonEvaluator received null settings.");
    return false;
  }
  // Only Equal and NotEqual are tolerant, so 1000.001 is both Equal to 1000 and GreaterThan it.
  const float threshold = settings->value;
  switch (settings->type) {
    case ComparisonType::GreaterThan:
      return value > threshold;
    case ComparisonType::GreaterOrEqual:
      return value >= threshold;
    case ComparisonType::LessThan:
      return value < threshold;
    case ComparisonType::LessOrEqual:
      return value <= threshold;
    case ComparisonType::Equal:
      return AreClose(threshold, value);
    case ComparisonType::NotEqual:
      return !AreClose(threshold, value);
    case ComparisonType::Invalid:
      break;
  }
  throw InvalidOperationError("Unsupported comparison type: " + NameOrNumber(settings->type) + ".");
}

bool ComparisonEvaluator::EvaluateGroup(const ComparisonGroupSettings* group, float value) const {
  if (!group) {
    LogError("ComparisonEvaluator received null group settings.");
    return false;
  }
  // Needed before all_of, which holds for an empty list.
  if (group->comparisons.empty()) {
    LogError("ComparisonEvaluator received null or empty comparisons settings.");
    return false;
  }
  const auto holds = [&](const ComparisonSettings& each) { return Evaluate(&each, value); };
  const LogicalOperator logicalOperator = group->logicalOperator.value_or(LogicalOperator::And);
  switch (logicalOperator) {
    // Both operators stop at the first deciding answer, so an invalid type behind it is not
    // reached and does not throw.
    case LogicalOperator::And:
      return std::ranges::all_of(group->comparisons, holds);
    case LogicalOperator::Or:
      return std::ranges::any_of(group->comparisons, holds);
    case LogicalOperator::Invalid:
      break;
  }
  throw ArgumentError("logicalOperator: " + NameOrNumber(logicalOperator) + " is out of range");
}
