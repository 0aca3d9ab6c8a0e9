/*
 * Decides whether a player belongs to a group by comparing the user properties kept for the
 * backend with the group's rules. Each rule names a property, whose value is turned into a float
 * and given to the comparisons.
 */
#include "analytics/categorization/player_categorization_evaluator.h"

#include <algorithm>
#include <type_traits>

#include "base/error.h"
#include "base/log.h"
#include "online/firebase_analytics.h"

bool PlayerCategorizationEvaluator::BelongsToCategory(
    const PlayerCategorizationSettings& settings) const {
  const auto holds = [this](const PlayerCategorizationRuleSettings& rule) {
    // A rule without a comparison is passed on as null, and the evaluator of comparisons decides
    // what that means.
    const auto* group = rule.comparisonGroup ? &*rule.comparisonGroup : nullptr;
    return comparisons_.EvaluateGroup(group, ValueOf(rule.tag));
  };
  try {
    // The check for emptiness is needed because all_of is true for an empty list. It stops at the
    // first rule that fails, so later ones are not looked up.
    return !settings.rules.empty() && std::ranges::all_of(settings.rules, holds);
  } catch (...) {
    LogException(std::current_exception(), "a group of players");
    return false;
  }
}

float PlayerCategorizationEvaluator::ValueOf(const std::string& tag) const {
  const auto* property = properties_.Properties().Find(tag);
  if (!property) throw InvalidOperationError("Invalid User property tag. Tag: " + tag + ".");
  return std::visit(
      [&](const auto& value) -> float {
        // A bool counts as a number too, so true becomes 1. Whole numbers above 16777216 may be
        // rounded, as a float cannot hold all of them.
        if constexpr (std::is_arithmetic_v<std::remove_cvref_t<decltype(value)>>) {
          return static_cast<float>(value);
        } else {
          throw InvalidOperationError(
              fmt::format("Unsupported ValueObject type '{}'. Tag: {}, Property: {}",
                          (*property)->ValueType(), tag, tag));
        }
      },
      (*property)->ValueObject());
}
